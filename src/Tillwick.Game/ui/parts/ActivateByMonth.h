#pragma once

#include "Kiln/objects/SceneObject.h"

#include <vector>

namespace Quorvel::Tillwick {

class DailyLoginService;

// Shows its object in some months only. Until the server's date is known, the device's date counts.
class ActivateByMonth : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const DailyLoginService& daily);
    static constexpr auto Injection = &ActivateByMonth::Init;

private:
    bool IsActiveIn(int month) const;

    // From 1 for January. If there are active months, _deactiveMonths is ignored.
    std::vector<int> _activeMonths;
    std::vector<int> _deactiveMonths;
};

} // namespace Quorvel::Tillwick
