/*
 * Lets a tester write, read and list values of the device's cloud store by three buttons. Each
 * handler works directly on the store, and the two that load put their result into the text field.
 */
#include "devtools/testing/CloudSaveTest.h"

#include "engine/ui/Text.h"
#include "platform/CloudValues.h"
#include "platform/Platform.h"

namespace devtools {

namespace {
constexpr const char* kTestKey = "Test";

std::string TestValue() {
    // "0" stands for a key that has no value yet, so it looks the same as a stored "0".
    return Device().cloudValues->GetString(kTestKey, "0");
}
} // namespace

REGISTER_COMPONENT(CloudSaveTest)

void CloudSaveTest::OnCreated() {
    // Without a store the buttons stay unconnected. The handlers rely on this, as they use the
    // pointer without checking it.
    if (!Device().cloudValues) return text->SetText("This device has no cloud store");
    saveButton->onClick.Subscribe(this, &CloudSaveTest::Save);
    loadButton->onClick.Subscribe(this, &CloudSaveTest::Load);
    loadAllButton->onClick.Subscribe(this, &CloudSaveTest::LoadAll);
}

void CloudSaveTest::Save() {
    // The value is set before Save is asked to store it. The outcome is ignored, and the text on
    // screen does not change.
    Device().cloudValues->SetString(kTestKey, input->GetText());
    Device().cloudValues->Save([](bool /*success*/) {});
}

void CloudSaveTest::Load() {
    Device().cloudValues->Load();
    text->SetText(TestValue());
}

void CloudSaveTest::LoadAll() {
    platform::CloudValues& cloud = *Device().cloudValues;
    cloud.Load();
    // The account identifies the player to the services, so only its size is shown and logged.
    text->SetText(fmt::format("UserProfile: {}\nUserAccount: ({} characters)\ntest: {} \n",
                              cloud.GetString("UserProfile1", ""), cloud.GetString("UserAccount", "").size(),
                              TestValue()));
    Log::Info("cloud Full Data\n" + text->GetText());
}

} // namespace devtools
