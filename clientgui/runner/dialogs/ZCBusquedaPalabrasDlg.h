#pragma once

#include <QDialog>

class QLineEdit;

/// Asks for the words, or the pieces of words, to look for.
class ZCBusquedaPalabrasDlg : public QDialog
{
    Q_OBJECT
public:
    enum EModo : int { Palabras = 0, Trozos };

    ZCBusquedaPalabrasDlg(QWidget* padre, int modo);

    /// As typed.
    QString GetTexto() const;
    /// There has to be something.
    void accept() override;

private:
    QLineEdit* m_texto;
};
