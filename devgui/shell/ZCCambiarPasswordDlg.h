#pragma once

#include <QDialog>

class QLineEdit;

/// Asks for the password that somebody has and, twice, for the one that he wants.
class ZCCambiarPasswordDlg : public QDialog
{
    Q_OBJECT
public:
    /// The text stands below the first field; it may be rich, and an empty one takes no place.
    ZCCambiarPasswordDlg(const QString& szTexto, QWidget* parent);

    void accept() override;

    // As last accepted, without surrounding blanks, also when something was wrong with them
    QString m_szActual;
    QString m_szNueva;

private:
    QLineEdit* NuevoCampo();

    QLineEdit* m_pEditActual;
    QLineEdit* m_pEditNueva;
    QLineEdit* m_pEditRepetir;
};

/// Lets the user of a session choose a new password; true when the server has changed it. `szEnganche` is the session's
/// identifier. A rule is a regular expression for the whole password; `pbCumpleRegla`, which may be null, tells whether
/// it was met, and is left alone without a rule. With `bMensajes` the user hears how it ended.
bool DoCambiarContrasenaUsuario(QString szTitulo, const QString& szServidor, const QString& szEnganche, bool bMensajes,
                                QWidget* parent, const QString& szRegla, bool* pbCumpleRegla);
