#include "services/AccountService.h"
#include "services/CollectorService.h"
#include "services/DocumentService.h"
#include "services/LeaderboardService.h"
#include "services/LocalServices.h"

// A service that needs another takes it as a further argument.
void LocalServices::AddAllServices() {
	Add<AccountService>("accounts");
	Add<CollectorService>("collector");
	Add<DocumentService>("documents");
	Add<LeaderboardService>("leaderboards");
}
