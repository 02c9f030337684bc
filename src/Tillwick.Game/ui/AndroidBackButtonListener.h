#pragma once

#include "Kiln/input/Input.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/touch/BackButtonRunner.h"

namespace Quorvel::Tillwick {

// Hands the phone's back key to whatever was opened last.
class AndroidBackButtonListener : public Kiln::Component {
public:
    void Init(const BackButtonRunner& runner, const Kiln::Input& input);
    static constexpr auto Injection = &AndroidBackButtonListener::Init;
    void OnFrame() override;

private:
    const BackButtonRunner* _runner = nullptr;
    const Kiln::Input* _input = nullptr;
};

} // namespace Quorvel::Tillwick
