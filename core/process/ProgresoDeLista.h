#pragma once

#include <QString>

#include <memory>

class QWidget;
class ZCProcesadorLista;
class ZCProgressModalDialog;

/// `que` has places for the number of records and for the name of the table.
std::unique_ptr<ZCProgressModalDialog> DialogoDeLista(const ZCProcesadorLista&, const QString& que, QWidget* padre);

/// How far a list is with what it does record by record for somebody who waits at the window. After a second a dialog
/// shows it, and can stop it. Processes have a bar in their window: for them nothing is shown here.
class ProgresoDeLista
{
public:
    /// `que` as for `DialogoDeLista`.
    ProgresoDeLista(const ZCProcesadorLista&, const QString& que);
    ~ProgresoDeLista();
    /// False once the user has stopped it; nobody has to be told of that (Espera.h).
    bool Sigue(unsigned int pos);

private:
    std::unique_ptr<ZCProgressModalDialog> m_dialogo;
};
