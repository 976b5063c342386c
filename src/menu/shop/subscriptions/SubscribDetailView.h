#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Text;
} // namespace engine

namespace menu {

/// One privilege line of a subscription's card.
class SubscribDetailView : public Component {
public:
    void SetText(const std::string& label, int number);
    void SetTextPercent(const std::string& label, int number);

private:
    Ref<Text> text;
    FIELDS(text)
};

} // namespace menu
