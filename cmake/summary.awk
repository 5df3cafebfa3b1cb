# Reads the output of the test processes, shows what failed and counts. `processes` is how many there were.

# What was said outside of a test is kept until the process ends: the clean-up of a suite may have failed there.
function Forget() {
	lines = outside
	hasError = 0
}
function Show(title, line) {
	for (line = 1; line <= lines; line++) print output[line]
	print title
	outside = 0
	Forget()
}
function Fail(title) {
	failed++
	Show(title "\n")
}

/^\[ RUN      \] / { running = substr($0, 14); outside = lines; next }
# Tests that share a goal say what each has reached and missed of it. What none has reached is listed at the end.
/^\[  REACHED \] / { reached[substr($0, 14)]; next }
/^\[   MISSED \] / { if (!(substr($0, 14) in missed)) goals[++goalCount] = substr($0, 14); missed[substr($0, 14)]; next }
# The outcome may follow a line that the test has begun and not ended.
/\[       OK \] .* ms\)$/ { passed++; running = ""; Forget(); next }
/\[  SKIPPED \] .* ms\)$/ { Show($0); running = ""; next }
/\[  FAILED  \] .* ms\)$/ { Fail($0); running = ""; next }
# The last line but for a list of failures.
/^\[==========\] .* ran\. / && !running { matched += $2; isComplete = 1; next }
/^(\[|Note: |$)/ && !running { next }

# A process may also break off in the middle of a test, or fail outside of one: in the set-up or clean-up of a suite, or
# by leaks that are found at its end. After a failed test, the exit code 1 is no news.
/^ended with / {
	ended++
	if (running)
		Fail("[  FAILED  ] " running " broke off (exit code " $3 "); the tests after it did not run")
	else if (!isComplete || hasError || $3 > (failed > failedBefore))
		Fail("[  FAILED  ] outside of a test (exit code " $3 ")" (isComplete ? "" : "; the tests after it did not run"))
	failedBefore = failed
	isComplete = 0
	running = ""
	outside = 0
	Forget()
	next
}
# Line by line, since a text that grows is copied each time, and some tests log megabytes.
{ output[++lines] = $0; hasError = hasError || /ERROR: / }

END {
	if (ended < processes) Fail("[  FAILED  ] logs that break off or are missing, as on a full disk: " processes - ended)
	for (goal = 1; goal <= goalCount; goal++)
		if (!(goals[goal] in reached)) print "Never met: " goals[goal]
	if (!matched && !failed) print "No test matches"
	printf "%d passed, %d failed\n", passed, failed
	exit failed > 0 || passed == 0
}
