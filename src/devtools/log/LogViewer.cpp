/*
 * Polls the log history in each frame and redraws the list when its revision has changed, at most
 * once in half a second. Row objects are reused from one refresh to the next.
 */
#include "devtools/log/LogViewer.h"

#include "engine/core/LogHistory.h"
#include "engine/ui/Text.h"

namespace devtools {

namespace {
constexpr double kRefreshSeconds = 0.5;
}

REGISTER_COMPONENT(LogViewer)

void LogViewer::OnCreated() {
    clearButton->onClick.Subscribe(this, [] { LogHistory::Clear(); });
    closeButton->onClick.Subscribe(this, [this] { Owner()->SetActive(false); });
}

void LogViewer::OnFrame() {
    // A change that comes too early is not lost: the revisions still differ when the wait is over.
    if (Time::RealNow() < nextRefresh || LogHistory::Revision() == shownRevision) return;
    nextRefresh = Time::RealNow() + kRefreshSeconds;
    shownRevision = LogHistory::Revision();
    Refresh();
}

void LogViewer::Refresh() {
    const std::vector<LogLine> lines = LogHistory::Lines();
    // Rows are added but never removed; those beyond the number of lines are hidden below.
    while (rows.size() < lines.size())
        rows.push_back(rowTemplate.Instantiate<Text>(list));

    // The order must match the numeric values of the line levels, which index this array.
    const std::array colors{infoColor, warningColor, errorColor};
    for (size_t index = 0; index < rows.size(); ++index) {
        rows[index]->SetActive(index < lines.size());
        if (index >= lines.size()) continue;
        const LogLine& line = lines[lines.size() - 1 - index];
        rows[index]->SetText(line.text);
        rows[index]->SetColor(colors.at(static_cast<size_t>(line.level)));
    }
}

} // namespace devtools
