/*
 * Exercises events, the tokens their bindings hand back, groups of such tokens, and a lent list.
 * Handlers append short texts to a log shared through the fixture, so one comparison shows which
 * ran, in what order and with what value. Tokens stay in local variables or a group, because later
 * steps dispose them or rely on the binding still being there.
 */
#include "velmora/base/Exception.h"
#include "velmora/base/collections/PooledCollections.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"

#include <gtest/gtest.h>

namespace {

using Texts = std::vector<std::string>;

class EventTest : public testing::Test {
protected:
	// An object whose last holder has let go can still be read within the test, as the dropped
	// popup below is; this call ends that at teardown.
	~EventTest() override { Owned::FreeReleased(); }

	// The text is copied into the handler, so one handler can be bound twice, but the fixture is
	// held by pointer and must outlive the binding.
	auto Say(std::string text) {
		return [this, text](int value) { said.push_back(text + std::to_string(value)); };
	}

	Texts said;
};

TEST_F(EventTest, NotifiesOnChangeOnlyUnlessToldOtherwise) {
	BindableEvent<int> state{false, 1};
	BindableEvent<int> payload{true, 1};
	auto a = state.Bind(Say("state "));
	auto b = payload.Bind(Say("payload "));
	// Both events already hold 1. The one built with false stays silent on an equal value, while
	// the one built with true notifies again.
	state.Set(1);
	payload.Set(1);
	state.Set(2);
	EXPECT_EQ(said, (Texts{"payload 1", "state 2"}));
	EXPECT_EQ(Format("{0} of {1}", state, payload), "2 of 1");

	BindableEvent<double> number;
	auto c = number.Bind([this](double) { said.push_back("number"); });
	number.Set(std::nan(""));
	// NaN differs from itself under ==, yet the second set counts as no change: two earlier
	// entries plus one "number" make 3.
	number.Set(std::nan(""));
	EXPECT_EQ(said.size(), 3u);
}

TEST_F(EventTest, ANestedSetRunsWholeBeforeTheOuterOneGoesOn) {
	BindableEvent<int> event;
	auto first = event.Bind([&](int value) {
		said.push_back("first " + std::to_string(value));
		// The test for 1 stops the recursion. The inner call tells both handlers 2, then the outer
		// call resumes and gives the second handler its own value 1, although the event already
		// holds 2.
		if (value == 1) event.Set(2);
	});
	auto second = event.Bind(Say("second "));
	event.Set(1);
	EXPECT_EQ(said, (Texts{"first 1", "first 2", "second 2", "second 1"}));
	EXPECT_EQ(event.value(), 2);
}

TEST_F(EventTest, HandlersMayChangeTheListWhileItRuns) {
	BindableEvent<> event;
	Disposables tokens;
	Token last;
	tokens.Add(event.Bind([&] {
		said.push_back("a");
		// A round keeps to the handlers it began with: the one unbound here is still called, and
		// the one bound on the next line has to wait.
		last->Dispose();
		tokens.Add(event.Bind([&] { said.push_back("new"); }));
	}));
	last = event.Bind([&] { said.push_back("unbound, yet called"); });
	event.Trigger();
	EXPECT_EQ(said, (Texts{"a", "unbound, yet called"}));
	said.clear();
	tokens.Dispose();
	event.Trigger();
	EXPECT_TRUE(said.empty());
}

class Popup : public Owned {
public:
	explicit Popup(Texts& log, IEventBinder<>& event) : log(log) { tokens.Add(event.Bind(this, &Popup::OnClicked)); }
	void OnClicked() { log.push_back(name); }

	BindableEvent<> clicked;
	std::string name = "popup";
	Disposables tokens;

private:
	Texts& log;
};

TEST_F(EventTest, AnOwnerThatIsGoneIsSkippedAndTheRaiserMayGoInItsOwnEvent) {
	BindableEvent<> shared;
	auto popup = Make<Popup>(said, shared);
	auto other = Make<Popup>(said, shared);
	// The popup drops itself, and with it its own button's event, inside the click.
	Popup* raiser = popup.get();
	// Clearing the last holder here must not pull the event from under the running trigger, so
	// "after" is still logged.
	auto drop = raiser->clicked.Bind([&] { popup = nullptr; });
	auto after = raiser->clicked.Bind([&] { said.push_back("after"); });
	raiser->clicked.Trigger();
	said.push_back(raiser->name);
	// The first "popup" in the log is the name read above. This trigger adds one more, from the
	// other popup, as the dropped one is skipped.
	shared.Trigger();
	EXPECT_EQ(said, (Texts{"after", "popup", "popup"}));
}

TEST_F(EventTest, AThrowingHandlerEndsTheNotificationButTheValueStays) {
	BindableEvent<int> event;
	auto a = event.Bind([](int) { throw ArgumentException("no"); });
	auto b = event.Bind(Say("b"));
	// The value is stored before handlers run, so 3 remains although the first handler throws and
	// the second is not reached.
	EXPECT_THROW(event.Set(3), ArgumentException);
	EXPECT_EQ(event.value(), 3);
	EXPECT_TRUE(said.empty());
}

TEST_F(EventTest, ATokenRemovesItsOwnBindingOnceAndOutlivesItsEvent) {
	auto event = std::make_unique<BindableEvent<int>>();
	auto handler = Say("same ");
	auto first = event->Bind(handler);
	auto second = event->Bind(handler);
	first->Dispose();
	// Two bindings share an equal handler. A second dispose of the same token must not take the
	// other one away, so one call remains.
	first->Dispose();
	event->Set(1);
	EXPECT_EQ(said, (Texts{"same 1"}));
	event->Dispose();
	auto rebound = event->Bind(handler);
	// This token belongs to a binding the event has already dropped, so it must leave the new
	// binding of the same handler alone.
	second->Dispose();
	event->Set(2);
	EXPECT_EQ(said.size(), 2u);
	event = nullptr;
	rebound->Dispose();
}

TEST_F(EventTest, AFailingMemberDoesNotStopTheRestOfADisposal) {
	Disposables all;
	auto add = [&](std::string name, bool fails) {
		auto token = MakeToken([this, name, fails] {
			said.push_back(name);
			if (fails) throw InvalidOperationException(name);
		});
		all.Add(token);
		// Adding a token twice has no effect beyond the first time: it runs once, and one Remove
		// keeps it out.
		all.Add(token);
		return token;
	};
	add("a", false);
	add("b", true);
	auto taken = add("c", false);
	add("d", true);
	all.Remove(taken);
	// The exception comes out after the whole group was visited: "d" runs although "b" failed
	// before it.
	EXPECT_THROW(all.Dispose(), InvalidOperationException);
	EXPECT_EQ(said, (Texts{"a", "b", "d"}));
	all.Dispose();
	EXPECT_EQ(said.size(), 3u);
}

TEST_F(EventTest, ALentCollectionComesEmpty) {
	{
		DisposableListWrapper<int> list;
		// The list goes back filled with five elements, and the next borrower must still find it
		// empty.
		list.list().assign(5, 1);
	}
	EXPECT_TRUE(DisposableListWrapper<int>().list().empty());
	EXPECT_EQ(DisposableListWrapper<int>(3).list(), std::vector<int>(3));
}

}  // namespace
