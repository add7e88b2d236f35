#include "engine/drawing/shader.h"

#include <algorithm>
#include <charconv>
#include <cstring>
#include <sstream>
#include <utility>

#include <GLES3/gl3.h>

#include "engine/base/log.h"
#include "engine/drawing/texture.h"

namespace engine {

namespace {

Ref<Asset> ReadShader(std::string_view bytes, const std::string&) { return new Shader(std::string(bytes)); }
ASSET(Shader, ReadShader, ".glsl");

constexpr const char* vertexPart = R"(#version 300 es
uniform vec4 view;
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 placeOnGpu;
layout(location = 2) in vec2 placeInPicture;
layout(location = 3) in vec4 color;
out vec2 pageUv;
out vec4 tint;
out vec2 uv;
void main() {
    pageUv = placeOnGpu;
    tint = color;
    uv = placeInPicture;
    gl_Position = vec4(position * view.xy + view.zw, 0.0, 1.0);
}
)";

// Before and after a shader's own lines, which are counted from 1.
constexpr const char* fragmentBegin = R"(#version 300 es
precision highp float;
uniform sampler2D _MainTex;
in vec2 pageUv;
in vec4 tint;
in vec2 uv;
out vec4 painted;
vec4 Picture() { return texture(_MainTex, pageUv); }
#line 1
)";
constexpr const char* fragmentEnd = R"(
void main() { painted = Paint(); }
)";

// All numbers in a text like "vec4(1, 0.5, 0, 1)".
std::vector<float> NumbersIn(std::string_view text) {
    std::vector<float> numbers;
    if (const size_t bracket = text.find('('); bracket != text.npos) text.remove_prefix(bracket);
    while (!text.empty()) {
        float number = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        if (error == std::errc()) numbers.push_back(number);
        text.remove_prefix(std::max<size_t>(end - text.data(), 1));
    }
    return numbers;
}

// "white", "black" or "clear".
Ref<Texture> PlainTexture(std::string_view name) {
    const auto make = [](Color32 color) { return Texture::Create(Picture(1, 1, color)); };
    static const Ref<Texture>& white = *new Ref(make({255, 255, 255, 255}));
    static const Ref<Texture>& black = *new Ref(make({0, 0, 0, 255}));
    static const Ref<Texture>& clear = *new Ref(make({0, 0, 0, 0}));
    return name == "clear" ? clear : name == "black" ? black : white;
}

void AddPart(GLuint program, GLenum kind, std::initializer_list<const char*> texts) {
    const GLuint part = glCreateShader(kind);
    glShaderSource(part, static_cast<GLsizei>(texts.size()), texts.begin(), nullptr);
    glCompileShader(part);
    glAttachShader(program, part);
    glDeleteShader(part);  // it lives as long as the program
}

// What the compiler has to say of a program; empty when all is well.
std::string Complaint(GLuint program) {
    GLint linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (linked) return "";
    char text[1000] = "";
    GLuint parts[2];
    GLsizei count = 0;
    glGetAttachedShaders(program, 2, &count, parts);
    for (GLsizei i = 0; i < count && !*text; i++) glGetShaderInfoLog(parts[i], sizeof(text), nullptr, text);
    if (!*text) glGetProgramInfoLog(program, sizeof(text), nullptr, text);
    return text;
}

}  // namespace

Shader& Shader::Plain() {
    static const Ref<Shader>& plain =
        *new Ref<Shader>(new Shader("vec4 Paint() { return Picture() * tint; }"));
    return *plain;
}

Shader& Shader::Mask() {
    static const Ref<Shader>& mask =
        *new Ref<Shader>(new Shader("vec4 Paint() { if (Picture().a < tint.a) discard; return vec4(1); }"));
    return *mask;
}

Shader::Shader(std::string source) : source_(std::move(source)) {
    roams_ = source_.find("_MainTex") != source_.npos;

    // This kind of GLSL has no values for uniforms: they are taken out, and set from here.
    std::istringstream lines(std::exchange(source_, ""));
    for (std::string line; std::getline(lines, line); source_ += line + "\n") {
        std::istringstream words(line);
        std::string word, type, name;
        if (!(words >> word >> type >> name) || word != "uniform") continue;
        name.resize(std::min(name.find_first_of("[;="), name.size()));

        std::string value;
        const size_t sign = line.find('='), end = line.find(';');
        if (sign < end && end != line.npos) {
            const size_t begin = line.find_first_not_of(' ', sign + 1);
            value = line.substr(begin, end - begin);
            line.erase(sign, end - sign);
        }
        if (type == "sampler2D") {
            textures_.push_back(name);
            defaults_.Set(name, PlainTexture(value));
        } else if (std::vector<float> numbers = NumbersIn(value); !numbers.empty()) {
            // vec4(1) has four of them.
            if (numbers.size() == 1 && type.starts_with("vec")) numbers.resize(4, numbers[0]);
            defaults_.Set(name, std::move(numbers));
        }
    }
}

Shader::~Shader() { Shader::LeaveGpu(); }

void Shader::LeaveGpu() {
    if (program_) glDeleteProgram(program_);
    program_ = 0;
}

bool Shader::GoToGpu() {
    if (program_ || broken_) return !broken_;
    program_ = glCreateProgram();
    AddPart(program_, GL_VERTEX_SHADER, {vertexPart});
    AddPart(program_, GL_FRAGMENT_SHADER, {fragmentBegin, source_.c_str(), fragmentEnd});
    glLinkProgram(program_);
    if (const std::string complaint = Complaint(program_); !complaint.empty()) {
        LogError("{} can't be compiled: {}", path, complaint);
        broken_ = true;
        LeaveGpu();
        return false;
    }

    uniforms_.clear();
    view_ = glGetUniformLocation(program_, "view");
    GLint count = 0;
    glGetProgramiv(program_, GL_ACTIVE_UNIFORMS, &count);
    for (GLint i = 0; i < count; i++) {
        char name[100];
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(program_, i, sizeof(name), nullptr, &size, &type, name);
        const GLint place = glGetUniformLocation(program_, name);
        const std::string plainName(name, std::strcspn(name, "["));  // of a list, it is "name[0]"
        if (plainName != "view" && plainName != "_MainTex")
            uniforms_.push_back({plainName, place, type, size});
    }
    return true;
}

void Shader::Use(Vec4 view, const PropertyStack& properties) const {
    glUseProgram(program_);
    glUniform4fv(view_, 1, &view.x);
    GLint unit = 0;
    for (const Uniform& uniform : uniforms_) {
        if (uniform.type == GL_SAMPLER_2D) {
            const auto* texture = properties.Get<Ref<Texture>>(uniform.name);
            glActiveTexture(GL_TEXTURE0 + ++unit);
            glBindTexture(GL_TEXTURE_2D, texture && *texture ? (*texture)->ownPlace().texture : 0);
            glUniform1i(uniform.place, unit);
            continue;
        }
        const auto* set = properties.Get<std::vector<float>>(uniform.name);
        std::vector<float> numbers = set ? *set : std::vector<float>();
        numbers.resize(4 * uniform.count);
        if (uniform.type == GL_FLOAT) glUniform1fv(uniform.place, uniform.count, numbers.data());
        if (uniform.type == GL_FLOAT_VEC2) glUniform2fv(uniform.place, uniform.count, numbers.data());
        if (uniform.type == GL_FLOAT_VEC3) glUniform3fv(uniform.place, uniform.count, numbers.data());
        if (uniform.type == GL_FLOAT_VEC4) glUniform4fv(uniform.place, uniform.count, numbers.data());
        if (uniform.type == GL_INT) glUniform1i(uniform.place, static_cast<GLint>(numbers[0]));
    }
    glActiveTexture(GL_TEXTURE0);
}

}  // namespace engine
