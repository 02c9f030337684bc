#pragma once

#include "Kiln/input/Input.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/touch/BackButtonRunner.h"

namespace Quorvel::Tillwick {

// Hands the phone's back key to whatever was opened last.
class AndroidBackButtonListener : public Kiln::Component {
public:
    void OnFrame() override;

private:
    Kiln::Need<const BackButtonRunner> _runner{*this};
    Kiln::Need<const Kiln::Input> _input{*this};
};

} // namespace Quorvel::Tillwick
