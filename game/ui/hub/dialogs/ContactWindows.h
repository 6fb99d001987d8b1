// Two cards that say whom to write to. All they show stands in their templates.
#pragma once

#include <memory>

#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshWindow.h"

namespace tallivar {

class Button;
class Label;
class Picture;

struct ContactUIParam : IUIParam {
    int contactID = 0;
};

class KeshContactParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshContactParam>& f);

    Ref<Label> txtName, txtContact;
    Ref<Picture> imagePortrial;
};

// A person's name, address and portrait.
class UI_Win_Contact : public KeshExtendWindow<KeshContactParam>, public IUIInputControl {
public:
    static std::shared_ptr<UI_Win_Contact> Instance();

    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }
};

class KeshNetMaskParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshNetMaskParam>& f);

    Ref<Label> emailText, copyTitle, copyButtonContent;
    Ref<Button> emailCopyButton;
};

// The address for when the account's service doesn't answer.
class UI_Main_NetMask : public KeshExtendWindow<KeshNetMaskParam> {
public:
    static std::shared_ptr<UI_Main_NetMask> Instance();
};

}  // namespace tallivar
