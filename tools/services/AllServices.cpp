/*
 * Registers the local services with LocalServices, each as a class and the name it goes by. The
 * function is defined apart from the single services, so this is where their headers come
 * together: a new service needs an include and a call to Add here. None of the calls passes
 * anything beyond the name, so no service in the list is handed another one.
 */
#include "services/AccountService.h"
#include "services/AudienceService.h"
#include "services/ClanService.h"
#include "services/CollectorService.h"
#include "services/ConfigurationService.h"
#include "services/DocumentService.h"
#include "services/EconomyService.h"
#include "services/ExperimentService.h"
#include "services/FriendService.h"
#include "services/JourneyService.h"
#include "services/LanguageFileService.h"
#include "services/LeaderboardService.h"
#include "services/LinkService.h"
#include "services/LocalServices.h"
#include "services/MailService.h"
#include "services/PlaytestService.h"
#include "services/PopupService.h"
#include "services/PushService.h"
#include "services/ReportService.h"
#include "services/chat/ChatService.h"

// A service that depends on another gets it as a further argument of Add.
void LocalServices::AddAllServices() {
	// The AddRoutes of this service installs the authenticator that checks the player's id and
	// token headers.
	Add<AccountService>("accounts");
	Add<AudienceService>("audiences");
	Add<ChatService>("chat");
	Add<ClanService>("clans");
	Add<CollectorService>("collector");
	Add<ConfigurationService>("configuration");
	Add<DocumentService>("documents");
	Add<ExperimentService>("experiments");
	Add<FriendService>("friends");
	Add<JourneyService>("journeys");
	Add<LanguageFileService>("languages");
	Add<EconomyService>("economy");
	Add<LeaderboardService>("leaderboards");
	Add<LinkService>("links");
	Add<MailService>("mail");
	Add<PopupService>("popups");
	Add<PlaytestService>("playtests");
	Add<PushService>("push");
	Add<ReportService>("reports");
}
