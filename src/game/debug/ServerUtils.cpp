#include "game/debug/ServerUtils.h"

#include "game/debug/DebugPanel.h"
#include "game/rules/Defines.h"
#include "game/rules/EnvironmentData.h"
#include "velmora/engine/device/Preferences.h"

namespace critters {

const std::shared_ptr<ServerUtils>& ServerUtils::Instance() {
	static const auto instance = std::make_shared<ServerUtils>();
	return instance;
}

std::vector<DebugOption> ServerUtils::GetOptions() {
	using Data = EnvironmentData;
	Preferences& saved = Preferences::Current();
	return {
		DebugOption::Property<std::string>(
			"", "Metagame URL", [&saved] { return saved.GetText(Data::UrlPreference); },
			[&saved](const std::string& url) {
				Defines::CurrentEnvironmentData().metagameUrl = url;
				saved.SetText(Data::UrlPreference, url);
			}),
		DebugOption::Property<std::int32_t>(
			"", "Metagame Port", [&saved] { return saved.GetInteger(Data::PortPreference); },
			[&saved](std::int32_t port) {
				Defines::CurrentEnvironmentData().metagamePort = port;
				saved.SetInteger(Data::PortPreference, port);
			}),
		DebugOption::Property<std::string>(
			"", "Metagame Stack", [&saved] { return saved.GetText(Data::StackPreference); },
			[&saved](const std::string& stack) {
				Defines::CurrentEnvironmentData().metagameStack = stack;
				saved.SetText(Data::StackPreference, stack);
			}),
		DebugOption::Action("", "Local", [] { UseServer(Data::Local()); }),
		DebugOption::Action("", "Stag", [] { UseServer(Data::Stag()); }),
		DebugOption::Action("", "Prod", [] { UseServer(Data::Prod()); }),
	};
}

void ServerUtils::UseServer(const EnvironmentData& data) {
	EnvironmentData::SaveEnv(data);
	Defines::CurrentEnvironmentData() = EnvironmentData::ReadEnv(data);
	// The panel reads the new values when it is opened again.
	if (DebugPanel* panel = DebugPanel::Instance()) {
		panel->Hide();
		panel->Show();
	}
}

} // namespace critters
