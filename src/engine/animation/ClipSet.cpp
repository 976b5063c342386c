/*
 * Turns an element's children into a `ClipSet` and samples its tracks. `From` looks the element up
 * in `builtSets`; on a miss `AddChildren` gathers clips and transitions, following an `<Include>`
 * one level deep, and `CheckStateNames` runs last, when later clips are known too. A child out of
 * place or a malformed track throws `JsonError`, while a reference to an unknown state is only
 * reported.
 */
#include "engine/animation/ClipSet.h"

#include "engine/assets/XmlRecords.h"
#include "engine/core/RunState.h"

#include <fmt/core.h>

#include <algorithm>

namespace engine {
namespace {

RunState<std::map<const XmlElement*, std::shared_ptr<const ClipSet>>> builtSets;

struct TrackAttributes {
    std::string target;
    KeyEase ease = KeyEase::Smooth;
    std::vector<float> times, x, y, z, all;
    FIELDS(target, ease, times, x, y, z, all)
};

struct IncludeAttributes {
    std::string clips;
    FIELDS(clips)
};

std::optional<PoseChannel> ChannelOf(std::string_view tag) {
    if (tag == "Move") return kMove;
    if (tag == "Turn") return kTurn;
    if (tag == "Scale") return kScale;
    return std::nullopt;
}

// The index is also the bone number in `Rig`, which binds `targets` in this order. For a new name
// `index` equals the old size, which is where `push_back` puts it.
size_t TargetIndex(ClipSet& set, const std::string& name) {
    const size_t index = std::ranges::find(set.targets, name) - set.targets.begin();
    if (index == set.targets.size()) set.targets.push_back(name);
    return index;
}

ClipTrack ReadTrack(ClipSet& set, const XmlElement& element, PoseChannel channel) {
    const auto authored = ReadAttributes<TrackAttributes>(element);
    // The longest list sets the number of keys: for a Move, x="0 5 0" y="2" gives (0, 2, 0), (5,
    // 2, 0), (0, 2, 0). With no numbers at all there is still one key.
    const size_t keys =
        std::max({authored.x.size(), authored.y.size(), authored.z.size(), authored.all.size(), size_t(1)});
    ClipTrack track{TargetIndex(set, authored.target), channel, authored.ease, authored.times, {}};
    // An axis that gets no numbers keeps this neutral value, which leaves the rest pose as it is.
    track.values.assign(keys, Vec3(channel == kScale ? 1 : 0));
    const std::vector<float>* axes[] = {&authored.x, &authored.y, &authored.z};
    for (int axis = 0; axis < 3; ++axis) {
        const std::vector<float>& numbers = axes[axis]->empty() ? authored.all : *axes[axis];
        if (numbers.empty()) continue;
        if (numbers.size() != 1 && numbers.size() != keys) throw JsonError("each axis needs one number, or one a key");
        for (size_t key = 0; key < keys; ++key)
            track.values[key][axis] = numbers[key % numbers.size()];
    }
    // Without times the keys spread evenly: three fall at 0, 0.5 and 1. The divisor is at least 1,
    // so that a lone key lands at 0 instead of dividing by zero.
    for (size_t key = 0; authored.times.empty() && key < keys; ++key)
        track.times.push_back(static_cast<float>(key) / static_cast<float>(std::max<size_t>(keys - 1, 1)));
    if (track.times.size() != keys || !std::ranges::is_sorted(track.times))
        throw JsonError("times: one for each key, in rising order");
    return track;
}

void AddClip(ClipSet& set, const XmlElement& element) {
    auto clip = ReadAttributes<Clip>(element);
    if (!(clip.length > 0)) throw JsonError("length: must be above 0");
    ForEachChild(element, [&](const XmlElement& child) {
        if (const auto channel = ChannelOf(child.name)) return clip.tracks.push_back(ReadTrack(set, child, *channel));
        if (child.name != "Event") throw JsonError(fmt::format("a clip cannot hold <{}>", child.name));
        clip.events.push_back(ReadAttributes<ClipEvent>(child));
    });
    // A later clip takes the place of an earlier one with the same name, so clips written after an
    // `<Include>` can override the included ones.
    const auto earlier = std::ranges::find(set.clips, clip.name, &Clip::name);
    if (earlier == set.clips.end()) return set.clips.push_back(std::move(clip));
    *earlier = std::move(clip);
}

void AddChildren(ClipSet& set, const XmlElement& element, bool mayInclude) {
    ForEachChild(element, [&](const XmlElement& child) {
        if (child.name == "Clip") return AddClip(set, child);
        if (child.name == "Transition") return set.transitions.push_back(ReadAttributes<ClipTransition>(child));
        // An included file may not include another, so a file that names itself ends in an error
        // and not in endless recursion.
        if (child.name != "Include" || !mayInclude) throw JsonError(fmt::format("<{}> cannot stand here", child.name));
        AddChildren(set, RequireXml("clips", ReadAttributes<IncludeAttributes>(child).clips), false);
    });
}

void CheckStateNames(const ClipSet& set, const XmlElement& element) {
    const auto check = [&](const std::string& name) {
        if (!name.empty() && !set.Find(name)) element.ReportProblem(fmt::format("there is no clip \"{}\"", name));
    };
    for (const Clip& clip : set.clips)
        check(clip.next);
    for (const ClipTransition& transition : set.transitions) {
        check(transition.from);
        check(transition.to);
    }
}

} // namespace

Vec3 ClipTrack::Sample(float normalizedTime) const {
    // This is the first key later than the given time, so the divisor below is above zero even
    // where two keys share a time. With 0 and 10 at times 0 and 0.5, time 0.125 gives a share of
    // 0.25, smoothed to 0.15625, and so 1.5625.
    const size_t after = std::ranges::upper_bound(times, normalizedTime) - times.begin();
    if (after == 0) return values.front();
    if (after == times.size() || ease == KeyEase::Step) return values[after - 1];
    float share = (normalizedTime - times[after - 1]) / (times[after] - times[after - 1]);
    if (ease == KeyEase::Smooth) share = share * share * (3 - 2 * share);
    return LerpUnclamped(values[after - 1], values[after], share);
}

std::shared_ptr<const ClipSet> ClipSet::Load(const std::string& path) {
    return From(RequireXml("clips", path));
}

std::shared_ptr<const ClipSet> ClipSet::From(const XmlElement& element) {
    // The reference stays good while the map grows. If building throws, the entry stays null and
    // the next call tries again.
    std::shared_ptr<const ClipSet>& built = (*builtSets)[&element];
    if (built) return built;
    ClipSet set;
    AddChildren(set, element, true);
    CheckStateNames(set, element);
    return built = std::make_shared<const ClipSet>(std::move(set));
}

// The pointer leads into `clips` and lasts as long as the set. `Animator::TuningOf` subtracts the
// start of `clips` from it to get an index.
const Clip* ClipSet::Find(std::string_view name) const {
    const auto found = std::ranges::find(clips, name, &Clip::name);
    return found != clips.end() ? &*found : nullptr;
}

} // namespace engine
