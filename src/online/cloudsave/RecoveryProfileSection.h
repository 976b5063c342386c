#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Text;
}
namespace data {
struct UserAccount;
struct UserProfile;
} // namespace data

namespace online {

/// The figures by which a player tells two saves apart.
struct ProfileSummary {
    /// Counted from 1; 0 is the tutorial.
    int chapter = 0;
    int epicChapter = 0;
    int64_t coins = 0;
    int64_t gems = 0;

    /// As the account's player will find it, whoever had the profile before.
    static ProfileSummary Of(UserProfile profile, const UserAccount& account);

    bool operator==(const ProfileSummary&) const = default;
};

/// One half of the recovery popup: the figures of one save.
class RecoveryProfileSection : public Component {
public:
    void Initialize(const ProfileSummary& summary);

private:
    Ref<Text> chapterText;
    Ref<Text> epicChapterText;
    Ref<Text> goldText;
    Ref<Text> shardText;

    FIELDS(chapterText, epicChapterText, goldText, shardText)
};

} // namespace online
