#pragma once

#include "engine/scene/SceneObject.h"
#include "platform/InputEvent.h"

#include <stdexcept>

namespace support {

class Harness;

/// Thrown when a player could not press something; it says why.
class CannotPress : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// A robot's finger. It touches the window as a player does, and steps the game while it moves.
/// Points are screen pixels from the bottom left. A path is an object's name, after any of its ancestors' names:
/// "close", "Settings/close".
class Finger {
public:
    using Point = engine::Vec2;
    using Target = engine::Ref<engine::SceneNode>;

    explicit Finger(Harness& game) : game(game) {}

    /// Of the active objects with that path, the first that can be pressed, or else the first. Empty if there is none.
    static engine::Ref<engine::SceneObject> Find(std::string_view path);
    /// Empty when it can be pressed; else that it is missing, hidden, disabled, off screen or covered, and by what.
    static std::string WhyNotPressable(Target target);
    static bool CanPress(Target target) { return WhyNotPressable(target).empty(); }
    static bool CanPress(std::string_view path) { return CanPress(Find(path)); }
    /// Every control that could be pressed now, in the order of the tree.
    static std::vector<engine::Ref<engine::SceneObject>> Pressable();
    /// Where a finger reaches it. Throws `CannotPress`.
    static Point PointOn(Target target);

    void Tap(Point point) { Hold(point, 0); }
    /// These throw `CannotPress`.
    void Tap(Target target) { Tap(PointOn(target)); }
    void Tap(std::string_view path);
    /// Waits, for at most that long, until it can be pressed.
    void TapWhenReady(std::string_view path, double seconds = 10);
    /// Drags the scroll view around it until it is in the middle, or as near as it comes.
    void ScrollTo(Target target);

    void Hold(Point point, double seconds);
    /// Comes to rest before it lifts; a swipe lifts at full speed.
    void Drag(Point from, Point to, double seconds = 0.3);
    void Swipe(Point from, Point to, double seconds = 0.12);
    /// Two fingers, level with each other, whose distance changes.
    void Pinch(Point center, float fromDistance, float toDistance, double seconds = 0.3);
    void TurnWheel(Point point, float notches);
    void Type(std::string text);
    void PressKey(platform::Key key);
    void Back() { PressKey(platform::Key::Back); }

    /// The steps of a gesture of your own.
    void Down(Point point);
    void MoveTo(Point point, double seconds = 0);
    void Up();

private:
    void Send(platform::InputType type, int finger, Point point);

    Harness& game;
    Point position{0};
};

} // namespace support
