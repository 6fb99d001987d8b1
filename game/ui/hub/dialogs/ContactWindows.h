// Two windows with contact information. Their contents are in the templates.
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

// Shows a person's name, address and portrait.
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

// Shows the address to write to if the account service doesn't respond.
class UI_Main_NetMask : public KeshExtendWindow<KeshNetMaskParam> {
public:
    static std::shared_ptr<UI_Main_NetMask> Instance();
};

}  // namespace tallivar
