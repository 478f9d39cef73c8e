#pragma once

class QMessageBox;

/// Makes a message fit for the screen before it is shown. Its text may come from records, and from whoever wrote them:
/// marks that would have Qt read a file stand as they are, and what is higher than a screen can be scrolled.
void PreparaMensaje(QMessageBox&);
