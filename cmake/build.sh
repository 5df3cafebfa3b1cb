# Shared by ./play, ./test, ./bench and the other commands.
set -euo pipefail
command=$(readlink -f "$0")
cd "$(dirname "${BASH_SOURCE[0]}")/.."

# The head of the command's script explains its use.
ShowUsage() { awk 'NR > 1 { if (!sub(/^# ?/, "")) exit; print }' "$command"; }

# AnswerHelp ARGUMENT...: for commands that pass no options on. One that is left among the arguments is a mistake, which
# should not cost a build.
AnswerHelp() {
	local word
	for word; do
		case $word in
		-h | --help)
			ShowUsage
			exit
			;;
		-*)
			echo "Unknown option: $word" >&2
			ShowUsage >&2
			exit 2
			;;
		esac
	done
}

# Debian 12 has a newer Boost beside its usual one, which is too old. Later systems have only theirs.
boost=
if grep -qs ^12 /etc/debian_version; then boost=1.81; fi

# What the game needs.
packages=(
	clang-19 clang-format-19 libclang-rt-19-dev lld-19 llvm-19 ninja-build cmake ccache pkg-config
	libsdl2-dev libgles-dev libegl-dev libegl-mesa0 libgl1-mesa-dri
	libfreetype-dev libharfbuzz-dev libpng-dev libjpeg62-turbo-dev librsvg2-dev
	libpugixml-dev "libboost-json$boost-dev" libfmt-dev libicu-dev libprotobuf-dev protobuf-compiler
	libcurl4-openssl-dev libssl-dev libbrotli-dev zlib1g-dev libzstd-dev libzip-dev
	libgtest-dev libgmock-dev libbenchmark-dev
	fonts-cherrybomb fonts-dosis fonts-dejavu-core fonts-motoya-l-maruberi fonts-droid-fallback fonts-nanum
)

# What only the services that the game leaves off, the tools and the tests need. CMake must configure without them.
optionalPackages=(
	"libboost$boost-dev"
	libmosquitto-dev libwrap0 libdlt2 libcjson1 openssl
	libgif-dev libavformat-dev libavcodec-dev libswscale-dev
	unzip
)

# For commands that build more than the game; call it before Build.
NeedOptionalPackages() { packages+=("${optionalPackages[@]}"); }

# Ends the command. Without apt nobody has checked the packages, so a missing one is the likeliest cause.
Fail() {
	if ! command -v apt-get >/dev/null; then
		echo "This system has no apt. Please see that it has its counterparts of these Debian packages:" >&2
		echo "${packages[*]}" | fold -s >&2
	fi
	exit 1
}

InstallPackages() {
	if ! command -v apt-get >/dev/null; then
		command -v clang++-19 >/dev/null || Fail
		return
	fi
	local installed
	installed=$(dpkg-query -W -f '${db:Status-Status}\n' "${packages[@]}" 2>/dev/null | grep -c '^installed$' || true)
	[ "$installed" -ge ${#packages[@]} ] && return
	echo "Installing the packages that the build needs; this happens once." >&2
	local asRoot=()
	[ "$(id -u)" = 0 ] || asRoot=(sudo)
	# Whoever installs at the same time is waited for: by the first lock our own commands, by apt's all others.
	"${asRoot[@]}" flock /etc/apt apt-get update
	"${asRoot[@]}" flock /etc/apt env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends \
		-o DPkg::Lock::Timeout=-1 "${packages[@]}"
}

# The chat's MQTT broker. Installing its package would start a system service, so it is only unpacked.
UnpackBroker() {
	[ -d build/broker ] && return
	if ! command -v apt-get >/dev/null; then
		echo "The chat needs mosquitto and its dynamic-security plugin somewhere below build/broker." >&2
		return
	fi
	local download
	download=$(mktemp -d "$PWD/build/broker.XXXXXX")
	if (cd "$download" && apt-get download -qq -o APT::Sandbox::User=root mosquitto) && dpkg-deb -x "$download"/*.deb "$download/files"; then
		mv -T "$download/files" build/broker 2>/dev/null || [ -d build/broker ] # another command may have been faster
	else
		echo "The package mosquitto could not be fetched (try apt-get update); the chat has no broker." >&2
	fi
	rm -rf "$download"
}

# What the programs are built from.
sources=(CMakeLists.txt CMakePresets.json cmake content src tests tools benches)

# IsUpToDate TARGET...: whether the programs are there, and neither the project nor the installed packages have changed
# since they were built. Ninja, the content build and the look for packages would take three times as long to say so.
# The change time (ctime) also tells of a file that was replaced by one with an older date, as by cp -p.
IsUpToDate() {
	local stamp="$folder/built $*" program
	for program; do [ -x "$folder/$program" ] || return; done
	# Only the services do without the content. Its absolute link also tells of a project that was moved.
	[ ! -L "$folder/content" ] || [ "$folder/content" -ef build/content ] || return
	[ -f "$stamp" ] && [ ! /var/lib/dpkg/status -nt "$stamp" ] &&
		[ -z "$(find "${sources[@]}" -cnewer "$stamp" -print -quit)" ]
}

# CMake writes absolute paths, so a build folder that was moved or copied with its project is of no use. The compiled
# objects come back from ccache.
RemoveForeignBuild() {
	local home
	home=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null) || return 0
	[ "$home" -ef . ] || rm -rf "$folder"
}

# Replaced files, and those in replaced folders, get a new date, since Ninja goes by the modification time and would
# leave them out.
RenewReplacedFiles() {
	find "${sources[@]}" -cnewer "$folder/build.ninja" -printf '%C@ %T@ %p\n' |
		awk '$1 > $2 + 1' | cut -d ' ' -f 3- | xargs -rd '\n' sh -c 'find "$@" -exec touch {} +' sh
}

# Build PRESET TARGET...: builds and sets `folder` to where the programs lie.
# BUILD=name builds in folders of one's own, JOBS=n limits the compilers that run at once.
Build() {
	folder=$PWD/build/$1${BUILD:+-$BUILD}
	if IsUpToDate "${@:2}"; then return; fi
	mkdir -p build
	BuildAlone "$@" 9>"$folder.lock"
}

# Commands that build in the same folder wait for each other. The lock ends with the descriptor 9.
BuildAlone() {
	if ! flock -n 9; then
		echo "Waiting for another command that builds in ${folder#"$PWD/"}." >&2
		flock 9
		if IsUpToDate "${@:2}"; then return; fi
	fi
	InstallPackages
	RemoveForeignBuild
	if [ ! -f "$folder/build.ninja" ]; then
		echo "Setting up ${folder#"$PWD/"}. The first build takes some minutes, later ones seconds." >&2
		cmake --preset "$1" -B "$folder" --log-level=WARNING || Fail
	fi
	RenewReplacedFiles
	local stamp="$folder/built ${*:2}"
	touch "$stamp.begun"
	# A new folder brings new targets. CMake's "GLOB mismatch!" only tells of new files; errors show again below.
	ninja -C "$folder" build.ninja >/dev/null 2>&1 || true
	local status=0
	# shellcheck disable=SC2086 # NINJAFLAGS holds several words
	ninja -C "$folder" ${JOBS:+-j "$JOBS"} ${NINJAFLAGS:-} "${@:2}" || status=$?
	# A file that was edited while it was compiled is older than its object, so Ninja would leave it out next time.
	find "${sources[@]}" -type f -cnewer "$stamp.begun" -exec touch {} +
	[ $status = 0 ] || Fail
	mv "$stamp.begun" "$stamp"
}
