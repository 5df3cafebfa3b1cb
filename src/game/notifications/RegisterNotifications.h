#pragma once

class Scope;

void RegisterNotifications(Scope& scope);
