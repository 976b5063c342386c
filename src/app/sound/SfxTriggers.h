#pragma once

#include "data/enums/EClipType.h"

namespace app {

/// Plays a sound when the button on its object is clicked.
class ButtonPlaySfx : public Component {
public:
    void OnCreated() override;

private:
    EClipType clip = EClipType::StandardBtn;
    FIELDS(clip)
};

/// Makes every button click, unless pressing it has started a sound of its own.
class DefaultButtonSfx : public Component {
public:
    void OnCreated() override;

private:
    EClipType clip = EClipType::StandardBtn;
    FIELDS(clip)
};

/// Plays a sound each time it is enabled.
class PlayOnEnable : public Component {
public:
    void OnEnabled() override;

private:
    EClipType clip = EClipType::None;
    FIELDS(clip)
};

} // namespace app
