// Makes the empty database that the app copies at its first start: MakeTemplate assets/Zq_BRIMOVA.sdb

#include <fstream>

#include "data/Schema.h"

int main(int, char** arguments) {
    std::ofstream(arguments[1], std::ios::trunc).close();  // an empty file is an empty database
    SqliteDatabase database(arguments[1]);
    MakeDatabase(database);
}
