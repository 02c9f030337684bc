#pragma once

#include "Kiln/objects/Need.h"
#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel::Tillwick {

class XPromoPlugin;

// Opens a page of the web: Button: {OnClick: UIOpenURL.GotoURL(https://...)}
class UIOpenURL : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void GotoURL(const std::string& url);

private:
    Kiln::Need<const XPromoPlugin> _plugin{*this};
};

} // namespace Quorvel::Tillwick
