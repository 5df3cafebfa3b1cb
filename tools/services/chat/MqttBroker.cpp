/*
 * Runs mosquitto as a child process with its own configuration, certificates and port. The
 * constructor only prepares the files; Start launches the program and waits for its port to open,
 * and Stop or Freeze act on it through signals. The process id is the shared state: 0 means that
 * no child is running. The openssl tool is started through the same Spawn as the broker.
 */
#include "services/chat/MqttBroker.h"

#include "http/Responder.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/engine/device/Files.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <openssl/evp.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

namespace {

constexpr std::chrono::seconds StartTimeout{20};

// Started as root, the broker would drop privileges to a user that does not exist. For other users the first line has
// no effect.
constexpr const char* Configuration = R"(user root
log_dest none
max_queued_messages 0
set_tcp_nodelay true
plugin {2}
plugin_opt_config_file {0}/security.json
listener {1} 127.0.0.1
certfile {0}/broker.pem
keyfile {0}/broker.key
)";

// ./test and ./services unpack the broker into build/broker, beside the folder of this program.
std::string FindBrokerFile(std::string_view name) {
	namespace fs = std::filesystem;
	// For a program build/x/services this gives build/broker.
	const fs::path root = fs::read_symlink("/proc/self/exe").parent_path().parent_path() / "broker";
	// With an error code, a missing folder yields an empty loop instead of an exception, so the
	// message below is the one reported.
	std::error_code isMissing;
	for (const auto& entry : fs::recursive_directory_iterator(root, isMissing)) {
		const bool isProgram = entry.path().parent_path().filename() == "sbin" || entry.path().extension() == ".so";
		if (isProgram && entry.path().filename() == name) return entry.path();
	}
	throw FileNotFoundException(Format("{0} is missing below {1}", name, root.string()));
}

// Starts a child process without a shell and discards its standard error. Returns the process id.
int Spawn(std::vector<std::string> command) {
	// The pointers refer to the texts in command, which must stay unchanged until execvp. The list
	// has to end with a null pointer.
	std::vector<char*> arguments;
	for (std::string& each : command) arguments.push_back(each.data());
	arguments.push_back(nullptr);
	const int process = fork();
	if (process < 0) throw InvalidOperationException("No process could be made for " + command.front());
	if (process > 0) return process;
	// Linux ties this signal to the thread that forked, so that thread has to live as long as the
	// broker.
	prctl(PR_SET_PDEATHSIG, SIGKILL); // a crash leaves no broker behind
	dup2(open("/dev/null", O_WRONLY), STDERR_FILENO);
	execvp(arguments.front(), arguments.data());
	// Reached only when execvp fails. Unlike exit, it does not flush output buffers that were
	// copied from the parent.
	_exit(EXIT_FAILURE);
}

bool IsListening(std::uint16_t port) {
	const sockaddr_in address{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}};
	const int probe = socket(AF_INET, SOCK_STREAM, 0);
	const bool isConnected = connect(probe, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0;
	close(probe);
	return isConnected;
}

// The temporary Responder takes the port, or any free one for 0, and gives it up on return so that
// the broker can listen there.
std::uint16_t FreePort(std::uint16_t wanted) {
	return Responder(Responder::Kind::Tcp, [](int) {}, wanted).port();
}

} // namespace

MqttBroker::MqttBroker(const std::string& folder, std::uint16_t port)
	: folder(std::filesystem::absolute(folder)), port_(FreePort(port)) {
	Files::CreateFolder(folder);
	Files::WriteAllText(PathOf("broker.conf"),
		Format(Configuration, this->folder, port_, FindBrokerFile("mosquitto_dynamic_security.so")));
	// The CA comes first, because its key signs the broker's certificate. Clients connect by
	// address, so the certificate has to name the IP.
	MakeCertificate("ca");
	MakeCertificate("broker", {"-CA", caFile(), "-CAkey", PathOf("ca.key"), "-addext", "subjectAltName=IP:127.0.0.1"});
}

JsonValue MqttBroker::Account(const std::string& username, const std::string& password, const std::string& role) {
	constexpr int Iterations = 101;
	const std::string salt = "twelve bytes"; // the plugin accepts no other length
	// SHA-512 gives 64 bytes, and the derived key fills them all.
	std::string hash(EVP_MD_size(EVP_sha512()), '\0');
	PKCS5_PBKDF2_HMAC(password.data(), password.size(), reinterpret_cast<const unsigned char*>(salt.data()),
		salt.size(), Iterations, EVP_sha512(), hash.size(), reinterpret_cast<unsigned char*>(hash.data()));
	JsonValue account, membership;
	membership["rolename"] = role;
	account["roles"].Add(membership);
	account["username"] = username;
	account["password"] = ToBase64(hash);
	account["salt"] = ToBase64(salt);
	account["iterations"] = Iterations;
	return account;
}

void MqttBroker::Start() {
	process = Spawn({FindBrokerFile("mosquitto"), "-c", PathOf("broker.conf")});
	const auto deadline = std::chrono::steady_clock::now() + StartTimeout;
	while (!IsListening(port_)) {
		// waitpid returns 0 while the child runs. Otherwise it has ended and is reaped, so its id
		// is forgotten before Stop could signal it.
		if (waitpid(process, nullptr, WNOHANG) != 0) process = 0;
		if (process == 0 || std::chrono::steady_clock::now() > deadline)
			throw InvalidOperationException("The broker did not start with " + PathOf("broker.conf"));
		std::this_thread::sleep_for(std::chrono::milliseconds(1));
	}
}

void MqttBroker::Stop() {
	// Also protects other processes: kill with 0 would signal the caller's whole process group.
	if (process <= 0) return;
	kill(process, SIGKILL);
	// Reaps the child and resets the id, so a second Stop does nothing.
	waitpid(std::exchange(process, 0), nullptr, 0);
}

void MqttBroker::Freeze() {
	if (process <= 0) return;
	kill(process, SIGSTOP);
	// WUNTRACED makes waitpid return for a stopped child too, so Freeze returns once the
	// suspension has taken effect.
	waitpid(process, nullptr, WUNTRACED);
}

std::string MqttBroker::MakeCertificate(const std::string& name, std::vector<std::string> arguments) const {
	const std::string certificate = PathOf(name + ".pem");
	arguments.insert(arguments.begin(),
		{"openssl", "req", "-x509", "-newkey", "ec", "-pkeyopt", "ec_paramgen_curve:P-256", "-nodes", "-days", "30",
			"-subj", "/CN=" + name, "-keyout", PathOf(name + ".key"), "-out", certificate});
	// Stays nonzero when waitpid itself fails, so that this counts as a failure as well.
	int status = -1;
	waitpid(Spawn(std::move(arguments)), &status, 0);
	if (status != 0) throw InvalidOperationException("openssl could not make " + certificate);
	return certificate;
}

std::string MqttBroker::PathOf(std::string_view name) const { return Files::Join(folder, name); }
