#include "game/debug/CoreMainView.h"

#include "core/services/example/protos/items.pb.h"
#include "game/gameserver/ExampleProvider.h"
#include "game/logging/AppLogger.h"
#include "game/rules/TimeLimit.h"
#include "velmora/base/text/Format.h"
#include "velmora/platform/connection/IMetagameConnection.h"

namespace critters {

void CoreMainView::List(Members& m) {
	m("projectNameTitle", projectNameTitle)("statusMessage", statusMessage)("exampleMessage", exampleMessage);
	m("connectButton", connectButton)("disconnectButton", disconnectButton)("itemsButton", itemsButton);
}

void CoreMainView::OnCreated() {
	projectNameTitle->SetText("Minimal Client");
	connectButton->clicked().Bind(this, &CoreMainView::Connect);
	disconnectButton->clicked().Bind(this, &CoreMainView::Disconnect);
	itemsButton->clicked().Bind(this, [this] { GetPlayerItems().Forget(); });
}

void CoreMainView::OnUpdate() {
	statusMessage->SetText(connection && connection->isConnected() ? "Connected!" : "Disconnected!");
}

void CoreMainView::Connect() {
	if (connection) connection->Connect({}).Forget();
}

void CoreMainView::Disconnect() {
	if (connection) connection->Disconnect(false);
}

Task<> CoreMainView::GetPlayerItems() {
	std::string message = "Unexpected error when fetching";
	try {
		message = co_await DescribePlayerItems();
	} catch (const std::exception&) {
		AppLogger::Error(Format("Unexpected error when fetching player items: {0}", TextOf(std::current_exception())),
			"GetPlayerItems");
	}
	if (exampleMessage) exampleMessage->SetText(message);
}

Task<std::string> CoreMainView::DescribePlayerItems() {
	if (!provider) throw InvalidOperationException("The screen has no provider");
	const Task<PlayerItems> request = provider->GetPlayerItems();
	if (!co_await EndsWithin(1, request)) throw TimeoutException("The game server did not answer");
	const PlayerItems& answer = request.result();
	if (!answer.error) co_return ToText(answer.items->items_size());
	AppLogger::Error(Format("Failed to fetch player items. Error={0}", answer.error->ToText()), "GetPlayerItems");
	co_return "Error when fetching";
}

} // namespace critters
