#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.General.Consent/cmp/IOneTrustSdk.h"

namespace Quorvel {

// A page of the consent platform. It asks for what its buttons want by messages, and shows what it is told.
class ConsentPage : public Kiln::Component {
public:
    using Choices = std::vector<Tillwick::IOneTrustSdk::Choice>;

    static void Describe(Kiln::ClassInfo& info);

    // Such as "HTTPS://OTSDK/banner|accept"; a link to another page is "file://vendorlist".
    const Kiln::Subject<std::string> Message;
    // Shows a switch for each of them.
    void ShowChoices(const Choices& choices);

private:
    void Send(const std::string& command) { Message.Publish("HTTPS://OTSDK/" + _name + "|" + command); }
    void Open(const std::string& page) { Message.Publish("file://" + page); }

    Kiln::Need<const GameInstantiator> _instantiator{*this};
    std::string _name;
    std::string _update; // the command that changes a choice
    Kiln::Ref<Kiln::SceneObject> _rows;
    const Kiln::Property<bool> _hasSeveral{false}; // choices
};

} // namespace Quorvel
