/*
 * Pushes the busy cursor onto Qt's override stack and pops it again.
 */
#include "basegui/app/ZCWaitCursor.h"

#include <QApplication>

ZCWaitCursor::ZCWaitCursor() { QApplication::setOverrideCursor(Qt::WaitCursor); }
ZCWaitCursor::~ZCWaitCursor() { QApplication::restoreOverrideCursor(); }
