#include "velmora/platform/chat/TestBroker.h"

#include "velmora/engine/device/Files.h"

static constexpr const char* TrustVariable = "SSL_CERT_FILE";

TrustedCa::TrustedCa(const std::string& file) {
	if (const char* trust = std::getenv(TrustVariable)) former = trust;
	setenv(TrustVariable, file.c_str(), true);
}

TrustedCa::~TrustedCa() {
	if (former)
		setenv(TrustVariable, former->c_str(), true);
	else
		unsetenv(TrustVariable);
}

TestBroker::TestBroker(const std::string& folder) : MqttBroker(folder) {
	JsonValue security = JsonValue::Parse(R"({
		"defaultACLAccess":
			{"publishClientSend": true, "publishClientReceive": true, "subscribe": true, "unsubscribe": true},
		"roles": [{"rolename": "player",
			"acls": [{"acltype": "subscribeLiteral", "topic": "chat/project/room/vip", "allow": false}]}]})");
	for (const char* username : {"project:ann", "project:bob"})
		security["clients"].Add(Account(username, Password, "player"));
	Files::WriteAllText(securityFile(), security.Write());
	Start();
}
