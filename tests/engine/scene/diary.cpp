/*
 * Registers both writers under the type names that log lines show.
 */
#include "tests/engine/scene/diary.h"

COMPONENT(WriterA, "Test.WriterA");
COMPONENT(WriterB, "Test.WriterB");
