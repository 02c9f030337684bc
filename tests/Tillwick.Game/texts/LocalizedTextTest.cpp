/*
 * Checks components that fill a Kiln::Text from a key. The fake text service answers with the
 * current language, the key and the argument count, so an expected string such as "German Farm 2"
 * shows what the component asked for. Most tests get their object from Make, change the language
 * or the key, and read the text again; the last one builds its object from a tree.
 */
#include "Tillwick.Game/texts/LocalizedText.h"

#include "Kiln/TestEngine.h"
#include "Kiln/objects/Class.h"
#include "Kiln/scenes/TreeBuilder.h"
#include "TestLanguage.h"
#include "Tillwick.Game/texts/EventText.h"
#include "UIReference/UIReferenceModel.h"

namespace Quorvel::Tillwick {

namespace {

// Texts that consist of the language, the key, and the number of arguments.
struct AskedTexts : ILocalizationService {
    explicit AskedTexts(const ILanguageService& language) : language(language) {}
    std::string Text(const std::string& key, const std::vector<Kiln::FormatValue>& arguments) const override {
        // Reads the language at the moment of the call, so a text fetched earlier keeps the
        // language it was made in.
        return Kiln::Format("{0} {1} {2}", language.Language(), key, arguments.size());
    }
    std::string PlainText(const std::string& key, const std::vector<Kiln::FormatValue>&) const override {
        return key;
    }
    std::string ToPlainText(const std::string& text) const override { return text; }
    const ILanguageService& language;
};

// A model with the key of a text, which views show in the player's language.
struct Season : Kiln::Component {
    static void Describe(Kiln::ClassInfo& info) { Kiln::Class<Season>(info).Member("Key", &Season::Key); }
    Kiln::Property<std::string> Key{"Spring"};
};
const Kiln::Listed<Season> season;

class LocalizedTextTest : public Kiln::EngineTest {
protected:
    LocalizedTextTest() {
        container->BindInstance<TestLanguage, ILanguageService>(language);
        container->BindInstance<AskedTexts, ILocalizationService>(texts);
    }
    // Makes an object with a text and the component, as on a screen.
    template <class T> T& Make(const std::function<void(T&)>& setUp) {
        auto& original = engine.world.Make("Text");
        // Inactive while setUp runs, so the component has its key and arguments before an object
        // with it becomes active. The copy is made with the container, which holds the language
        // and text services.
        original.SetActive(false);
        original.AddComponent<Kiln::Text>().SetText("own");
        setUp(original.AddComponent<T>());
        auto& copy = engine.world.Copy(original, container);
        copy.SetActive(true);
        Frame();
        return *copy.Get<T>();
    }
    static std::string Shown(const Kiln::Component& component) {
        return component.Get<Kiln::Text>()->GetText();
    }

    // Declared before texts, which takes a reference to it.
    TestLanguage language;
    AskedTexts texts{language};
    std::shared_ptr<Kiln::Container> container = Kiln::Container::Make();
};

TEST_F(LocalizedTextTest, ANewLanguageTranslatesTheLatestKey) {
    auto& text = Make<LocalizedText>([](auto& text) {
        text.key = "Farm";
        text.args = {"1", "2"};
    });
    EXPECT_EQ(Shown(text), "English Farm 2");
    language.Change("German");
    EXPECT_EQ(Shown(text), "German Farm 2");
    // SetText replaces both key and arguments, so the next language change asks for Barn with one
    // argument, not Farm with two.
    text.SetText("Barn", {7});
    language.Change("French");
    EXPECT_EQ(Shown(text), "French Barn 1");
}

TEST_F(LocalizedTextTest, KeepsItsTextUntilCodeSetsAKey) {
    // DrivenFromCode holds back the translation, even on a language change, until SetText gives a
    // key.
    auto& text = Make<LocalizedText>([](auto& text) { text.DrivenFromCode = true; });
    language.Change("German");
    EXPECT_EQ(Shown(text), "own");
    text.SetText("Barn");
    EXPECT_EQ(Shown(text), "German Barn 0");
}

TEST_F(LocalizedTextTest, AnEventTextDoesNotFollowTheLanguage) {
    auto& text = Make<EventText>([](auto& text) { text.key = "Island"; });
    language.Change("German");
    EXPECT_EQ(Shown(text), "English Island 0");
    // A new text is fetched in the language of the moment, so German appears only now.
    text.SetText("Beach", {7});
    EXPECT_EQ(Shown(text), "German Beach 1");
}

TEST_F(LocalizedTextTest, ShowsTheTextOfAModelsKey) {
    const auto made =
        Kiln::TreeBuilder(engine.templates)
            .Build(Kiln::Node::Parse(
                "{name: Season, Season: , Text: , RxUiTextFromKey: {Source: Season.Key}}", "Test"));
    auto& object = engine.world.Copy(*made, container);
    Frame();
    const auto& text = *object.Get<Kiln::Text>();
    EXPECT_EQ(text.GetText(), "English Spring 0");
    // No frame runs between the change and the check, so a new key must show at once, and so must
    // a new language.
    object.Get<Season>()->Key.Set("Summer");
    EXPECT_EQ(text.GetText(), "English Summer 0");
    language.Change("German");
    EXPECT_EQ(text.GetText(), "German Summer 0");
}

} // namespace

} // namespace Quorvel::Tillwick
