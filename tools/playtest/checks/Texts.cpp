/*
 * Registers a content check that puts the result of checking the text tables under "texts".
 */
#include "app/text/TextTableCheck.h"
#include "playtest/Playtest.h"

namespace playtest {
namespace {

void CheckTexts(support::Harness&, engine::Json& report) {
    report.Set("texts", app::CheckTextTables());
}

const ContentCheck kTexts({"texts", CheckTexts});

} // namespace
} // namespace playtest
