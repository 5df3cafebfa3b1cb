#include "game/app/GameComponents.h"

#include "engine/ComponentTypes.h"
#include "game/app/AppDelegate.h"
#include "game/app/AppScope.h"
#include "game/app/Bootstrapper.h"
#include "game/app/FirstScreen.h"
#include "game/app/GameScope.h"
#include "game/app/ProdPlatInitializer.h"
#include "game/app/UIParent.h"
#include "game/debug/DebugPanel.h"
#include "game/debug/DebugRow.h"
#include "game/dialogue/TypeWriterEffect.h"
#include "game/gameserver/CoreMainView.h"
#include "game/preloader/PreloaderView.h"
#include "game/screens/AspectRatioHelper.h"
#include "platform/account/providers/DummyProviderLoginPopup.h"

namespace {

void RegisterAppComponents() {
	ComponentTypes::Add<Bootstrapper>("Bootstrapper");
	ComponentTypes::Add<AppDelegate>("AppDelegate");
	ComponentTypes::Add<AppScope>("AppScope");
	ComponentTypes::Add<GameScope>("GameScope");
	ComponentTypes::Add<UIParent>("UIParent");
	ComponentTypes::Add<FirstScreen>("FirstScreen");
	ComponentTypes::Add<ProdPlatInitializer>("ProdPlatInitializer");
	ComponentTypes::Add<PreloaderView>("PreloaderView");
	ComponentTypes::Add<TypeWriterEffect>("TypeWriterEffect");
	ComponentTypes::Add<AspectRatioHelper>("AspectRatioHelper");
	ComponentTypes::Add<CoreMainView>("CoreMainView");
	ComponentTypes::Add<DebugPanel>("DebugPanel");
	ComponentTypes::Add<DebugRow>("DebugRow");
}

} // namespace

void RegisterGameComponents() {
	RegisterAppComponents();
	Velmora::RegisterAccountComponents();
}
