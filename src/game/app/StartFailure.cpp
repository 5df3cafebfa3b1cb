/*
 * Awaits a step of the start and, if it throws, logs the exception and shows a matching message on
 * the preloader. A restart in progress suppresses the message but not the log entry.
 */
#include "game/app/StartFailure.h"

#include "game/app/AppDependenciesInitializer.h"
#include "game/app/AppScope.h"
#include "game/app/GameRestartHandler.h"
#include "game/data/FeatureFlags.h"
#include "game/logging/AppLogger.h"
#include "game/save/VersionHandler.h"
#include "game/shell/PreloaderView.h"
#include "velmora/engine/device/ExitStatus.h"
#include "velmora/engine/scene/World.h"
#include "velmora/platform/localization/Localization.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

// Handlers are tried from top to bottom, so a missing file gets the general text before the
// broader file handler can blame the save.
const char* TextKeyOf(const std::exception_ptr& failure) {
	try {
		std::rethrow_exception(failure);
	} catch (const IncompatibleDataException&) {
		return "start_failed_newer_save_label";
	} catch (const EndlessRestartException&) {
		return "start_failed_again_label";
	} catch (const FileNotFoundException&) {
		return "start_failed_label"; // a file of the game is missing
	} catch (const FileException&) {
		return "start_failed_unreadable_save_label";
	} catch (...) {
		return "start_failed_label";
	}
}

// A missing app object, scope or handler counts as not restarting.
bool IsRestarting() {
	const AppScope* app = World::Current().Find<AppScope>();
	const auto handler = app && app->scope() ? app->scope()->TryGet<GameRestartHandler>() : nullptr;
	return handler && handler->isRestarting();
}

Task<> Show(std::exception_ptr failure) {
	// Set before the first wait, so the exit code stands even if loading the texts fails.
	ExitStatus::Current().code = ExitStatus::Failure;
	// The start may have failed before the language was loaded.
	co_await Localization::LoadLanguageStringsAsync();
	co_await Localization::SetPreferredLanguageAsync(
		AppDependenciesInitializer::ChooseLanguage(FeatureFlags(), Localization::GetDefaultLanguageId()));
	PreloaderView* view = World::Current().Find<PreloaderView>();
	if (!view) co_return;
	view->Show();
	view->ShowMessage(Localizer::Localize(TextKeyOf(failure)).text());
}

} // namespace

Task<> StartFailure::Watch(Task<> step) {
	std::exception_ptr failure;
	try {
		co_await std::move(step);
		co_return;
	} catch (const std::exception&) {
		// C++ forbids co_await inside a catch block, so the exception is kept and dealt with
		// below.
		failure = std::current_exception();
	}
	AppLogger::Exception(failure);
	if (!IsRestarting()) co_await Show(failure);
}

} // namespace critters
