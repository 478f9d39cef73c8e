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
    QString m_actual;
    QString m_nueva;

private:
    QLineEdit* NuevoCampo();

    QLineEdit* m_editActual;
    QLineEdit* m_editNueva;
    QLineEdit* m_editRepetir;
};

/// Lets the user of a session choose a new password; true when the server has changed it. `enganche` is the session's
/// identifier. A rule is a regular expression for the whole password; `pbCumpleRegla`, which may be null, tells whether
/// it was met, and is left alone without a rule. With `mensajes` the user hears how it ended.
bool DoCambiarContrasenaUsuario(QString szTitulo, const QString& szServidor, const QString& enganche, bool mensajes,
                                QWidget* parent, const QString& regla, bool* pbCumpleRegla);
