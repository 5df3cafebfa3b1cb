#include "game/gameserver/ExampleProvider.h"

#include "core/services/example/protos/items.pb.h"
#include "velmora/platform/connection/IMetagameConnection.h"

#include <google/protobuf/empty.pb.h>

namespace critters {

Task<PlayerItems> ExampleHandler::GetPlayerItems() {
	const auto items = std::make_shared<core::services::example::protos::Items>();
	const Result<> result = co_await connection->Request(
		"metagame.examplehandler.getplayeritems", std::make_shared<google::protobuf::Empty>(), items);
	if (result.IsSuccessful()) co_return PlayerItems{items};
	try {
		std::rethrow_exception(result.exception());
	} catch (const MetagameServerError& error) {
		co_return PlayerItems{{}, error};
	}
}

} // namespace critters
