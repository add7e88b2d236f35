# Some saved files are described by a schema. Of each name.fbs below game/ the target `schemas` makes a header, which
# what links it includes as <name_generated.h>.

add_library(schemas INTERFACE)
set(schemaHeaders ${CMAKE_BINARY_DIR}/schemas)
target_include_directories(schemas SYSTEM INTERFACE ${schemaHeaders})

file(GLOB_RECURSE schemaFiles CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/game/*.fbs)
foreach(file ${schemaFiles})
    get_filename_component(name ${file} NAME_WE)
    add_custom_command(
        OUTPUT ${schemaHeaders}/${name}_generated.h
        DEPENDS ${file}
        COMMAND flatc --cpp --cpp-std c++17 --gen-object-api -o ${schemaHeaders} ${file}
        COMMENT "Reading the schema ${name}.fbs"
        VERBATIM)
    target_sources(schemas PRIVATE ${schemaHeaders}/${name}_generated.h)
endforeach()
