#pragma once

#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Button.h"

namespace velmora {
class IMetagameConnection;
}

namespace critters {

class IExampleProvider;

// A screen for testing the connection to the game server. The code that opens it provides the connection.
class CoreMainView : public Component {
public:
	Ref<Label> projectNameTitle;
	Ref<Label> statusMessage;
	Ref<Label> exampleMessage;
	Ref<Button> connectButton;
	Ref<Button> disconnectButton;
	Ref<Button> itemsButton;

	void SetMetagameConnection(std::shared_ptr<IMetagameConnection> value) { connection = std::move(value); }
	void SetProvider(std::shared_ptr<IExampleProvider> value) { provider = std::move(value); }

	void Connect();
	void Disconnect();
	Task<> GetPlayerItems();

	void List(Members& m) override;
	void OnCreated() override;
	void OnUpdate() override;

private:
	Task<std::string> DescribePlayerItems();

	std::shared_ptr<IMetagameConnection> connection;
	std::shared_ptr<IExampleProvider> provider;
};

} // namespace critters
