/*
 * Instantiates a small tree from a template and checks that a scope's objects reach its
 * components. The views count their injections and look, when created, whether the view below them
 * already has its purse. Copies and later additions must get theirs from the tree they join.
 */
#include "velmora/engine/Engine.h"
#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/engine/scene/Template.h"

#include <gtest/gtest.h>

namespace {

struct Purse : Owned {};

struct InjectedBase : Component {
	int baseInjections = 0;
	void OnInjected(Scope&) override { ++baseInjections; }
};

struct InjectedView : InjectedBase {
	Purse* purse = nullptr;
	bool foundChildInjected = false;

	void Injected(Purse& given) { purse = &given; }
	void OnCreated() override { foundChildInjected = object().FindAllInChildren<InjectedView>().back()->purse; }
};

template<class>
using PurseRef = Purse&;
template<class... Each>
struct Needy : Owned {
	// With six types in the pack this takes one int and 6 * 4 = 24 references, 25 arguments in
	// all.
	Needy(int, PurseRef<Each>..., PurseRef<Each>..., PurseRef<Each>..., PurseRef<Each>...) {}
};

} // namespace

TEST(Injection, ReachesTheWholeTreeOnceAndWhatIsMadeInItLater) {
	Engine engine;
	ComponentTypes::Add<InjectedView>("InjectedView");
	const auto scope = Make<Scope>();
	scope->Singleton<Purse>();
	const auto card = Template::Read("<Object><InjectedView/><Object><InjectedView/></Object></Object>", "", nullptr);

	Object& first = card->Instantiate(nullptr, scope.get());
	// Repeats the injection that Instantiate has done; the count must stay at 1.
	first.Inject(*scope);
	for (const Object* made : {&first, &first.Copy(), &card->Instantiate(&first)}) {
		EXPECT_TRUE(made->Find<InjectedView>()->foundChildInjected);
		EXPECT_EQ(made->Find<InjectedView>()->baseInjections, 1);
	}
	EXPECT_TRUE(Object::Make("Added", &first).Add<InjectedView>().purse);
	EXPECT_FALSE(card->Instantiate().Find<InjectedView>()->purse);
	EXPECT_TRUE((scope->Create<Needy<int, int, int, int, int, int>>(1)));
}
