#pragma once

class QString;
class ZCEditBrowserIdiomas;

/// Puts a name into an empty field that has just got the keyboard. It is selected, also after the mouse click that
/// brought the keyboard there: what is typed takes its place.
void ProponNombre(ZCEditBrowserIdiomas*, const QString& nombre);
