#pragma once

#include <vector>

#include "game/config/enums/LanguageId.h"
#include "game/ui/hub/options/pages/OptionPage.h"

namespace tallivar {

// Settings for sound, display and language. Each control shows a preference and saves it when it changes. The code that uses the preference
// listens to that change.
class SystemSettingsPage final : public OptionPage {
public:
    explicit SystemSettingsPage(KeshOptionParam& parts);

    // Updates the controls from the stored values, and the drop-downs' texts for the current language. Stores nothing.
    void ShowStoredValues();
    void RefreshFocusScope() override;

private:
    void LinkColumns();
    void ShowHPShowType();
    void ShowLanguage();
    void ShowWindowType();

    // Called when the player changes a control
    void OnMusicVolume(float volume);
    void OnSoundVolume(float volume);
    void OnHPShowType(int index);
    void OnCameraImpulse(bool on);
    void OnUseMouseMove(bool on);
    void OnLanguage(int index);
    void OnWindowType(int index);

    std::vector<LanguageId> languageDropdownValues_;
};

}  // namespace tallivar
