#include "Kiln/container/Container.h"
#include "Kiln/base/Error.h"
#include "Kiln/base/Log.h"

#include <gtest/gtest.h>

using namespace Kiln;

namespace {

std::vector<std::string> calls;

struct ISpeaker {
    virtual ~ISpeaker() = default;
    virtual std::string Name() const = 0;
};
struct Radio : ISpeaker {
    std::string Name() const override { return "radio"; }
};
struct Horn : ISpeaker {
    std::string Name() const override { return "horn"; }
};

struct Farm {
    Farm(ISpeaker& speaker, Horn* horn, const std::vector<ISpeaker*>& all,
         const Named<ISpeaker, "loud">& loud)
        : text(speaker.Name() + (horn ? "+horn" : "") + std::to_string(all.size()) + loud->Name()) {}
    explicit Farm(ISpeaker&) : text("short constructor") {}
    std::string text;
};

// Shop and Town need each other, so Town gets its Shop after construction.
struct Shop;
struct Town : IInitializable, IDisposable {
    void Init(Shop& neighbour) { shop = &neighbour; }
    static constexpr auto Injection = &Town::Init;
    void Initialize() override { calls.push_back("town starts"); }
    void Dispose() override { calls.push_back("town ends"); }
    Shop* shop = nullptr;
};
struct Shop : IInitializable, IDisposable {
    explicit Shop(Town& town) : town(town) {}
    void Initialize() override { calls.push_back("shop starts"); }
    void Dispose() override { calls.push_back("shop ends"); }
    Town& town;
};

struct Broken : IInitializable {
    void Initialize() override { throw Error("rust"); }
};

// A plain struct: its member isn't a constructor argument.
struct Engineer {
    void Init(Container&) { isReady = true; }
    static constexpr auto Injection = &Engineer::Init;
    bool isReady = false;
};
struct Wreck {
    explicit Wreck(Engineer&) { throw Error("sunk"); }
};
struct Tool {
    explicit Tool(Engineer& owner) : owner(owner) {}
    ~Tool() { calls.push_back(owner.isReady ? "returned" : "lost"); }
    Engineer& owner;
};
struct Workshop {
    explicit Workshop(Tool&) {}
};

struct Opener {
    Opener(const std::string&, Container& container) : container(container) {}
    Container& container;
};

struct Crate {
    explicit Crate(const std::string& label, ISpeaker&) : label(label) {}
    std::string label;
};

} // namespace

TEST(Container, FindsTheArgumentsOfTheLongestConstructor) {
    const auto container = Container::Make();
    container->Bind<Radio, ISpeaker>();
    container->Bind<Horn, ISpeaker>().WithId("loud");
    container->Bind<Farm>();
    EXPECT_EQ(container->Get<Farm>().text, "radio2horn"); // no "+horn", as Horn is bound only with an id
}

TEST(Container, ResolvesCyclesAndStartsAndEndsInOrder) {
    calls.clear();
    const auto container = Container::Make();
    container->Bind<Shop>().Order(1);
    container->Bind<Town>();
    container->Bind<Broken>().Order(-1);
    const LogSink log;
    container->Start();
    EXPECT_EQ(&container->Get<Town>().shop->town, &container->Get<Town>());
    EXPECT_TRUE(log.Has(LogLevel::Exception, "rust")); // the error is logged, and the others still start
    container->Dispose();
    container->Dispose();
    EXPECT_EQ(calls, (std::vector<std::string>{"town starts", "shop starts", "shop ends", "town ends"}));
}

TEST(Container, AChildOverridesBindingsOfItsParent) {
    const auto parent = Container::Make();
    parent->Bind<Radio, ISpeaker>();
    const auto child = Container::Make(parent);
    EXPECT_EQ(child->Get<ISpeaker>().Name(), "radio");
    child->Bind<Horn, ISpeaker>();
    EXPECT_EQ(child->Get<ISpeaker>().Name(), "horn");
    EXPECT_EQ(parent->Get<ISpeaker>().Name(), "radio");
    EXPECT_EQ(&child->Get<Radio>(), &parent->Get<Radio>());
}

TEST(Container, SupportsAliasesFactoriesAndExtraArguments) {
    const auto container = Container::Make();
    int made = 0;
    container->Bind<Radio>([&](Container&) {
        ++made;
        return std::make_shared<Radio>();
    });
    container->BindAlias<ISpeaker, Radio>();
    EXPECT_EQ(&container->Get<ISpeaker>(), &container->Get<Radio>());
    EXPECT_EQ(made, 1);
    const std::string label = "eggs";
    EXPECT_EQ(container->Create<Crate>(label)->label, "eggs");
    EXPECT_NE(container->Create<Crate>(label), container->Create<Crate>(label));
}

TEST(Container, IsFreedThoughAServiceKeepsACreatedObject) {
    struct Shelf {
        std::shared_ptr<Crate> crate;
    };
    auto container = Container::Make();
    container->Bind<Radio, ISpeaker>();
    container->Bind<Shelf>();
    const std::string label = "eggs";
    container->Get<Shelf>().crate = container->Create<Crate>(label);
    const std::weak_ptr<Container> old = container;
    container.reset();
    EXPECT_TRUE(old.expired());
}

TEST(Container, DependenciesOfABrokenServiceAreStillInjected) {
    const auto container = Container::Make();
    container->Bind<Engineer>();
    container->Bind<Wreck>();
    EXPECT_THROW(container->Get<Wreck>(), InvalidOperationError);
    EXPECT_TRUE(container->Get<Engineer>().isReady);
}

TEST(Container, FreesEachObjectBeforeItsDependencies) {
    calls.clear();
    auto container = Container::Make();
    container->Bind<Engineer>();
    container->Bind<Tool>().EachTime();
    container->Bind<Workshop>();
    container->Get<Workshop>();
    container.reset();
    EXPECT_EQ(calls, std::vector<std::string>{"returned"});
}

TEST(Container, AnObjectMadeWithExtraArgumentsMayKeepItsContainer) {
    const auto container = Container::Make();
    container->Bind<Radio>();
    const std::string label = "eggs";
    EXPECT_EQ(container->Create<Opener>(label)->container.Get<Radio>().Name(), "radio");
}

TEST(Container, SaysWhatIsMissingAndForWhom) {
    const auto container = Container::Make();
    container->Bind<Shop>();
    try {
        container->Get<Shop>();
        FAIL();
    } catch (const InvalidOperationError& error) {
        EXPECT_STREQ(error.what(), "Can't make Shop: Town is not bound.");
    }
}
