#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/ui/menus/MenuObservables.h"

namespace Quorvel::Tillwick {

namespace {

// Shows its object while one of its menus is open, or while none is.
template <class Observable> class ActiveWhenMenu : public Observable {
public:
    void OnStart() override {
        this->Add(RXExt::SubscribeToActive(this->MenuActiveObservable(), this->Object()));
    }
};

class RxActiveWhenMenuActive : public ActiveWhenMenu<MenuIdObservable> {};
const Kiln::Listed<RxActiveWhenMenuActive> byId;

class RxActiveWhenMenuTypeActive : public ActiveWhenMenu<MenuTypeObservable> {};
const Kiln::Listed<RxActiveWhenMenuTypeActive> byType;

} // namespace

} // namespace Quorvel::Tillwick
