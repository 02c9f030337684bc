#pragma once

#include "Kiln/objects/SceneObject.h"

#include <vector>

namespace Quorvel::Tillwick {

class DailyLoginService;

// Shows its object in some months only. Until the server has told the date, the device's counts.
class ActivateByMonth : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const DailyLoginService& daily);
    static constexpr auto Injection = &ActivateByMonth::Init;

private:
    bool IsActiveIn(int month) const;

    // From 1 for January. If there are months of the first kind, the second don't count.
    std::vector<int> _activeMonths;
    std::vector<int> _deactiveMonths;
};

} // namespace Quorvel::Tillwick
