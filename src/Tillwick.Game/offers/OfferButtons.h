#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel::Tillwick {

// Gems are paid by a second tap: the first one turns the button to its confirmation. Every view with one
// follows this, and turns it back at any value.
struct ScrollButtonResetHelper {
    const Kiln::Subject<bool> ConfirmationResets;
};

// The button of an offer's card. There is one for each way to get the offer, and the card shows the right
// one.
class BaseOfferButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Show(bool shown) { Object().SetActive(shown); }
    // A button that takes no taps still looks the same.
    virtual void SetInput(bool enabled) { _button->SetEnabled(enabled); }
    virtual void SetPrice(const std::string&) {}
    virtual void SetStatus(const std::string&) {}

protected:
    Kiln::Ref<Kiln::Button> _button;
};

class FreeOfferButton : public BaseOfferButton {};

// Shows a television, or why there is no ad.
class AdOfferButton : public BaseOfferButton {
public:
    static void Describe(Kiln::ClassInfo& info);
    void SetStatus(const std::string& status) override;

private:
    Kiln::Ref<Kiln::SceneObject> _videoIcon;
    Kiln::Ref<Kiln::Text> _statusText;
};

// For real money; the store says how much.
class IapOfferButton : public BaseOfferButton {
public:
    static void Describe(Kiln::ClassInfo& info);
    void SetPrice(const std::string& price) override { _priceText->SetText(price); }

private:
    Kiln::Ref<Kiln::Text> _priceText;
};

class GemsOfferButton : public BaseOfferButton {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Construct(const ScrollButtonResetHelper* resetHelper) { _resetHelper = resetHelper; }
    static constexpr auto Injection = &GemsOfferButton::Construct;

    void SetInput(bool enabled) override;
    void SetPrice(const std::string& price) override;
    void SetConfirming(bool confirming);

private:
    void OnConfirmHidden();

    const ScrollButtonResetHelper* _resetHelper = nullptr;
    Kiln::Ref<Kiln::Button> _confirmButton;
    Kiln::Ref<Kiln::SceneObject> _confirm; // lies over the first face
    Kiln::Ref<Kiln::Text> _price;
    Kiln::Ref<Kiln::Text> _confirmPrice;
    Kiln::Subscription _confirmHidden;
    bool _confirming = false;
};

// Turns confirmations back when the list that they stand in is opened or scrolled, and when they are left
// alone.
class ResetConfirmationOnScrollAndEnable : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const ScrollButtonResetHelper& resetHelper) { _resets = resetHelper.ConfirmationResets; }
    static constexpr auto Injection = &ResetConfirmationOnScrollAndEnable::Init;
    void OnCreated() override;

private:
    Kiln::Subject<bool> _resets;
    float _idleResetDelay = 5;
};

} // namespace Quorvel::Tillwick
