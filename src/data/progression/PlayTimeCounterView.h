#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Text;
}

namespace data {

/// Shows the total play time, in whole seconds, on a label.
class PlayTimeCounterView : public Component {
public:
    static constexpr float RefreshIntervalSeconds = 1.0f;

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

private:
    void Refresh();

    /// When it is not set, the first label among the children serves.
    OptionalRef<Text> counterText;
    FIELDS(counterText)

    float refreshTimer = 0.0f;
};

} // namespace data
