#include "game/events/ViewControllerLeakCheckEvent.h"
#include "game/icons/AddressableHandler.h"
#include "game/rules/CharacterAge.h"
#include "game/ui/ShellFixture.h"
#include "game/ui/controllers/DummyViewController.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/controllers/MassLoader.h"

namespace {

class Probe final : public ViewController<DummyView> {
public:
	Probe(std::string address, ViewControllerContext& context) : ViewController(context), address(std::move(address)) {}
	std::string viewAddress() const override { return address.empty() ? ViewController::viewAddress() : address; }
	using ViewController::disposables;

	int completions = 0;
	CancellationToken loadToken;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override {
		++completions;
		loadToken = cancellation;
		co_return;
	}

	const std::string address;
};

class ViewControllerTest : public ShellFixture {
protected:
	std::shared_ptr<Probe> MakeProbe(std::string address = "") { return screens().Create<Probe>(address); }
};

} // namespace

TEST_F(ViewControllerTest, AViewArrivesAsWishedAndGoesAFrameAfterItsController) {
	const std::size_t handles = AddressableHandlers::count();
	const auto probe = MakeProbe();
	probe->Disable();
	ASSERT_TRUE(Finish(probe->Load(stage(), {})));
	EXPECT_EQ(probe->view->object().name(), "DummyView");
	EXPECT_EQ(probe->view->object().parent(), stage().get());
	EXPECT_FALSE(probe->view->isActive());
	probe->Enable();
	EXPECT_TRUE(probe->view->isActive());

	probe->Dispose();
	EXPECT_TRUE(probe->loadToken.isCancelled());
	EXPECT_EQ(AddressableHandlers::count(), handles);
	EXPECT_TRUE(probe->view);
	player.Step(2);
	EXPECT_FALSE(probe->view);
}

TEST_F(ViewControllerTest, ALoadThatIsNoLongerWantedMakesNothing) {
	const auto disposed = MakeProbe();
	const auto cancelledLoad = disposed->Load(stage(), {});
	disposed->Dispose();
	EXPECT_THROW(Finish(cancelledLoad), Cancelled);

	Object& parent = Object::Make("Parent");
	const auto orphan = MakeProbe();
	const auto orphanedLoad = orphan->Load(&parent, {});
	parent.Destroy();
	EXPECT_FALSE(Finish(orphanedLoad));
	EXPECT_FALSE(disposed->loaded() || orphan->loaded());
	EXPECT_EQ(disposed->completions + orphan->completions, 0);
}

TEST_F(ViewControllerTest, ABrokenTemplateFailsTheLoadAndLeavesNoObject) {
	const std::size_t children = stage()->children().size();
	EXPECT_THROW(Finish(MakeProbe("ButtonFace")->Load(stage(), {})), Exception);
	player.ExpectError("NoSuchView");
	EXPECT_THROW(Finish(MakeProbe("NoSuchView")->Load(stage(), {})), Exception);
	EXPECT_EQ(stage()->children().size(), children);
}

TEST_F(ViewControllerTest, AnAdoptedViewCanOutliveItsController) {
	const Ref<DummyView> view = player.Show("DummyView").Find<DummyView>();
	const auto probe = MakeProbe();
	Finish(probe->LoadWithView(view, {}, false));
	probe->Dispose();
	player.Step(2);
	EXPECT_EQ(probe->completions, 1);
	EXPECT_TRUE(view);
}

TEST_F(ViewControllerTest, AFailingEntryDoesNotKeepTheRestFromBeingDisposed) {
	const auto probe = MakeProbe();
	bool released = false;
	probe->disposables.Add({MakeToken([] { throw Exception("broken"); }), MakeToken([&] { released = true; })});
	player.ExpectError("Dispose failed Probe");
	probe->Dispose();
	EXPECT_TRUE(released && probe->disposeToken().isCancelled());
}

TEST_F(ViewControllerTest, AControllerWhoseViewWentWithoutItIsReportedAndDisposed) {
	const auto probes = std::vector{MakeProbe(), MakeProbe()};
	ASSERT_TRUE(Finish(MassLoader::LoadAll(probes, stage(), {})));
	probes[0]->view->object().Destroy();
	player.ExpectError("ViewController leak detected: Probe");
	ViewControllerLeakCheckEvent::Trigger();
	EXPECT_TRUE(probes[0]->disposed());
	EXPECT_FALSE(probes[1]->disposed());
	probes[1]->Dispose();
}

TEST_F(ViewControllerTest, IconsAreLoadedOncePerPictureUntilTheirCacheIsDisposed) {
	const auto icons = player.scope().Create<IconCacheProvider>();
	const auto coin = icons->GetItemIcon(ItemType::SoftCurrency);
	const auto stranger = icons->GetCharacterIcon("nobody", CharacterAge::Baby);
	EXPECT_EQ(icons->GetItemIcon(ItemType::SoftCurrency), coin);
	EXPECT_NE(icons->GetItemIcon(ItemType::SoftCurrency, 1'000'000), coin);
	EXPECT_EQ(icons->GetCharacterIcon("chicken", CharacterAge::Baby), stranger);
	for (const auto& icon : {coin, stranger, icons->GetChestIcon()}) {
		Finish(icon->UntilIsLoaded({}));
		EXPECT_TRUE(icon->sprite());
	}
	icons->Dispose();
	EXPECT_EQ(icons->GetChestIcon(), nullptr);
}
