#include "game/app/AppDelegate.h"

#include "game/account/PlatformAuthenticationHandler.h"
#include "game/app/AppDependenciesInitializer.h"
#include "game/app/AppScope.h"
#include "game/app/StartFailure.h"
#include "game/logging/ConsoleAppLogger.h"
#include "game/logging/CrashReportLogger.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/phone/CrashReporter.h"
#include "velmora/engine/text/Font.h"

namespace critters {

namespace {

// What English and Portuguese texts consist of. Other characters are rasterized when they are first drawn.
constexpr std::string_view CommonCharacters = "0123456789.,:;!?'%+-/()"
											  "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz"
											  "ÁÂÃÇÉÊÍÓÔÕÚàáâãçéêíóôõú";

} // namespace

void AppDelegate::List(Members& m) { m("dataSources", dataSources)("appScope", appScope); }

void AppDelegate::OnStarted() { StartFailure::Watch(Boot()).Forget(); }

Task<> AppDelegate::Boot() {
	SetUpLogging();
	PrepareFonts();
	const auto initializer = Make<AppDependenciesInitializer>(Make<PlatformAuthenticationHandler>());
	co_await initializer->Initialize(dataSources, destroyTokenSource.token());
	appScope->Build(initializer);
}

// Log sinks exist for the whole process. If the crash reporter is not available, the next start of the game tries
// again.
void AppDelegate::SetUpLogging() {
	AppLogger::AddLogger(std::make_shared<ConsoleAppLogger>());
	static bool isReporterReady = false;
	if (isReporterReady) return;
	Log::Guard("The crash reporter", [] { isReporterReady = ICrashReporter::Current().Prepare(); });
	if (!isReporterReady) return Log::Error("The crash reporter is not available");
	ICrashReporter::Current().SetReportUncaughtExceptionsAsFatal(false);
	ICrashReporter::Current().SetCollectionEnabled(true);
	AppLogger::AddLogger(std::make_shared<CrashReportLogger>());
}

// Otherwise the first frame of each screen would rasterize the letters that no screen before it has shown.
void AppDelegate::PrepareFonts() {
	for (const char* name : {"title", "text"}) {
		if (Font* font = Font::Named(name)) font->Prepare(CommonCharacters);
	}
}

} // namespace critters
