#pragma once

#include <vector>

#include "game/config/enums/LanguageId.h"
#include "game/ui/hub/options/pages/OptionPage.h"

namespace tallivar {

// Sound, picture and language. Each control shows a preference and writes it the moment it changes; the code that obeys one listens for
// that.
class SystemSettingsPage final : public OptionPage {
public:
    explicit SystemSettingsPage(KeshOptionParam& parts);

    // Brings the stored values into the controls, and the player's language into the drop-downs. Nothing is stored by it.
    void ShowStoredValues();
    void RefreshFocusScope() override;

private:
    void LinkColumns();
    void ShowHPShowType();
    void ShowLanguage();
    void ShowWindowType();

    // What the player has chosen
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
