#pragma once

#include "Kiln/objects/Class.h"
#include "RxUi/RxUiBaseComponent.h"

#include <algorithm>
#include <string>
#include <vector>

namespace Quorvel {

// Base of binders that act on an object when the text equals CompareTo, or one of its texts if that is a
// list.
template <class Wanted> class ComparingBinder : public RxUiBaseComponent<IObservableStringReference> {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<ComparingBinder>(info)
            .template Base<RxUiBaseComponent>()
            .Field("CompareTo", &ComparingBinder::CompareTo)
            .Field("TargetObject", &ComparingBinder::TargetObject);
    }
    void Bind(const Kiln::Stream<std::string>& values) final {
        BindTo(OrOwn(TargetObject), values.Map([this](const std::string& value) { return IsWanted(value); }));
    }

    Wanted CompareTo;
    Kiln::Ref<Kiln::SceneObject> TargetObject;

protected:
    virtual void BindTo(Kiln::SceneObject& target, const Kiln::Stream<bool>& matches) = 0;

private:
    bool IsWanted(const std::string& value) const {
        if constexpr (std::is_same_v<Wanted, std::string>)
            return value == CompareTo;
        else
            return std::ranges::find(CompareTo, value) != CompareTo.end();
    }
};

} // namespace Quorvel
