#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/Need.h"
#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel::Tillwick {

class XPromoPlugin;
struct XPromoApp;

// The popup about one of the games, and its button to the game's page in the store.
class XPromoStoreButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::string> Name() const;
    Kiln::Stream<Kiln::Picture> Picture() const;
    Kiln::Stream<std::string> TextKey() const;
    void OnButton();

private:
    Kiln::Need<const XPromoApp> _app{*this};
    Kiln::Need<XPromoPlugin> _plugin{*this};
};

} // namespace Quorvel::Tillwick
