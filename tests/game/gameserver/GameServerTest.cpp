#include "core/services/example/protos/items.pb.h"
#include "game/app/GameComponents.h"
#include "game/debug/CoreMainView.h"
#include "game/debug/ServerUtils.h"
#include "game/gameserver/ExampleProvider.h"
#include "game/rules/Defines.h"
#include "game/rules/EnvironmentData.h"
#include "kit/GameLog.h"
#include "kit/TestFolder.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/connection/IMetagameConnection.h"

#include <gtest/gtest.h>

using core::services::example::protos::Items;

namespace {

class FakeConnection : public Owned, public IMetagameConnection {
public:
	int items = 3;
	std::exception_ptr failure;
	double delay = 0;

	bool isConnected() const override { return items > 0; }
	Task<Result<>> Connect(CancellationToken) override { return Finished(Result<>()); }
	void Disconnect(bool) override { items = 0; }
	Task<Result<>> Request(std::string route, Payload, Payload response) override {
		EXPECT_EQ(route, "metagame.examplehandler.getplayeritems");
		if (delay > 0) co_await Delay(delay);
		for (int i = 0; i < items; ++i) response.As<Items>().add_items()->set_level(i);
		co_return failure ? Result<>::Error(failure) : Result<>();
	}

	// The view uses none of the rest.
	IEventBinder<>& onConnected() override { return unraised; }
	IEventBinder<>& onReconnected() override { return unraised; }
	IEventBinder<>& onKicked() override { return unraised; }
	IEventBinder<std::optional<MetagameConnectionError>>& onDisconnected() override { return disconnected; }
	IEventBinder<MetagameConnectionError>& onFailedToConnect() override { return failedToConnect; }
	std::shared_ptr<QueueErrorHandler> queueServerErrorHandler() const override { return nullptr; }
	void SetQueueServerErrorHandler(std::shared_ptr<QueueErrorHandler>) override {}
	QueuedRequest<> QueueRequest(std::string, PayloadProducer, QueuedRequestOptions, Payload) override { return {}; }
	void CancelQueuedRequest(std::int32_t) override {}
	void Subscribe(std::string, PushHandler) override {}
	void ClearRouteSubscriptions(const std::string&) override {}
	void ClearAllSubscriptions() override {}
	void Dispose() override {}

private:
	BindableEvent<> unraised;
	BindableEvent<std::optional<MetagameConnectionError>> disconnected;
	BindableEvent<MetagameConnectionError> failedToConnect;
};

class CoreMainViewTest : public testing::Test {
protected:
	CoreMainViewTest() {
		Catalogue::Open({"build/content"});
		RegisterEngineComponents();
		RegisterGameComponents();
		view = Templates::Get("CoreMainView")->Instantiate().Find<CoreMainView>();
		view->SetMetagameConnection(connection);
		view->SetProvider(Make<ExampleProvider>(Make<ExampleHandler>(connection)));
	}
	std::string Answer() {
		view->itemsButton->Invoke();
		for (int i = 0; i < 5; ++i) engine.Step(0.5);
		return view->exampleMessage->text();
	}

	Engine engine;
	GameLog log;
	std::shared_ptr<FakeConnection> connection = Make<FakeConnection>();
	Ref<CoreMainView> view;
};

} // namespace

TEST_F(CoreMainViewTest, ShowsWhatTheServerAnswers) {
	EXPECT_EQ(Answer(), "3");
	EXPECT_EQ(view->statusMessage->text(), "Connected!");
	view->disconnectButton->Invoke();
	EXPECT_EQ(Answer(), "0");
	EXPECT_EQ(view->statusMessage->text(), "Disconnected!");
	EXPECT_TRUE(log.lines.empty());

	connection->failure = std::make_exception_ptr(
		MetagameServerError("ITEMS-404", "none", {{"player", JsonValue("ada")}}));
	EXPECT_EQ(Answer(), "Error when fetching");
	EXPECT_EQ(log.lines.back(),
		"error: Failed to fetch player items. Error=MetagameServerError: Code=ITEMS-404, Metadata={player: ada}, "
		"Exception=MetagameServerError: none");
	connection->failure = std::make_exception_ptr(InvalidOperationException("broken"));
	EXPECT_EQ(Answer(), "Unexpected error when fetching");
	connection->failure = nullptr;
	connection->delay = 1.3;
	EXPECT_EQ(Answer(), "Unexpected error when fetching");
	EXPECT_EQ(log.lines.size(), 3u);
}

TEST(ServerUtils, ChoosesTheServerOnTheDevice) {
	TestFolder folder;
	const auto option = [](const std::string& name) {
		const auto options = ServerUtils::Instance()->GetOptions();
		return *std::ranges::find(options, name, &DebugOption::name);
	};
	EXPECT_EQ(EnvironmentData::ReadEnv(EnvironmentData::Local()), EnvironmentData::Local());
	EXPECT_EQ(option("Metagame Stack").read() + option("Metagame Port").read(), "0");

	EXPECT_TRUE(option("Metagame Port").write("99"));
	EXPECT_EQ(Defines::CurrentEnvironmentData().metagamePort, 99);
	EXPECT_EQ(EnvironmentData::ReadEnv({"here", 1, "a"}), (EnvironmentData{"here", 99, "a"}));
	option("Local").run();
	EXPECT_EQ(option("Metagame Stack").read(), "dev-stack");
	EXPECT_EQ(Defines::CurrentEnvironmentData(), EnvironmentData::Local());
}
