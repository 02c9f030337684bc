#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class Bird;

// A tile with card pieces of one crop. The player picks one of these tiles.
class BirdAdSelectableItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Show(int id);
    void OnSelectThis();

private:
    Kiln::Need<Bird> _bird{*this};
    Kiln::Ref<Kiln::SceneObject> _selectedFrame;
    int _id = 0;
};

} // namespace Quorvel::Tillwick
