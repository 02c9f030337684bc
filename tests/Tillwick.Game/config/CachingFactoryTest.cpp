#include "Tillwick.Game/config/CachingFactory.h"

#include <gtest/gtest.h>

#include <string>

namespace Quorvel::Tillwick {

TEST(CachingFactoryTest, MakesOneObjectForEachParameter) {
    struct Shop {
        Shop(const std::string& name, const int& size) : Name(name), Size(size) {}
        std::string Name;
        int Size;
    };
    const auto container = Kiln::Container::Make();
    const int size = 3;
    container->BindInstance(size);
    CachingFactory<std::string, Shop> factory(*container);

    const auto shop = factory.Create("Island");
    EXPECT_EQ(shop->Name, "Island");
    EXPECT_EQ(shop->Size, 3);
    EXPECT_EQ(factory.Create("Island"), shop);
    EXPECT_NE(factory.Create("Fields"), shop);
}

} // namespace Quorvel::Tillwick
