#pragma once

#include "backend/Requests.h"

namespace Backend {

class Database;

// Creates the tables in a new file, with the data that no game starts without.
void PrepareTables(Database& database, Time now);

} // namespace Backend
