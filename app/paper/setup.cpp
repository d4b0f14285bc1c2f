/*
 * Registers the removal of the temporary folder for a session's end.
 */
#include "paper/pages/pdf_file.h"
#include "server/session.h"

void setUpPaper()
{
    Session::onEnd(pages::removeTemporaryFolder);
}
