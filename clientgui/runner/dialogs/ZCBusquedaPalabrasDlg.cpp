/*
 * Asks for one line of text under a title and a question that depend on the mode. The OK button
 * leads to the overriding accept(), which keeps the dialog open while the line is empty, so after
 * an accepted run GetTexto() returns at least one character.
 */
#include "clientgui/runner/dialogs/ZCBusquedaPalabrasDlg.h"

#include "devgui/widgets/ZCGestorRecursos.h"

#include <QDialogButtonBox>
#include <QLabel>
#include <QLineEdit>
#include <QMessageBox>
#include <QPushButton>
#include <QVBoxLayout>

// A mode other than the two of EModo leaves the title and the question empty.
ZCBusquedaPalabrasDlg::ZCBusquedaPalabrasDlg(QWidget* padre, int modo) : QDialog(padre), m_texto(new QLineEdit)
{
    QString titulo, pregunta;
    if (modo == Palabras) {
        titulo = tr("Búsqueda por palabras");
        pregunta = tr("Palabras a buscar:");
    } else if (modo == Trozos) {
        titulo = tr("Búsqueda por trozos de palabras");
        pregunta = tr("Trozos de palabras a buscar:");
    }
    setWindowTitle(titulo);
    setWindowFlag(Qt::WindowContextHelpButtonHint, false);
    setWindowIcon(GetGestorRecursos()->GetIcono(moBusqueda));
    auto* botones = new QDialogButtonBox;
    botones->addButton(tr("Aceptar"), QDialogButtonBox::AcceptRole)->setDefault(true);
    botones->addButton(tr("Cancelar"), QDialogButtonBox::RejectRole);
    connect(botones, &QDialogButtonBox::accepted, this, &ZCBusquedaPalabrasDlg::accept);
    connect(botones, &QDialogButtonBox::rejected, this, &QDialog::reject);
    auto* columna = new QVBoxLayout(this);
    columna->addWidget(new QLabel(pregunta));
    columna->addWidget(m_texto);
    columna->addSpacing(6);
    columna->addStretch();
    columna->addWidget(botones);
    // Comes last because the hint counts the widgets added above. A hint 200 wide opens 300 wide,
    // which leaves room to type, and the height stays as hinted.
    resize(sizeHint().width() * 3 / 2, sizeHint().height());
}

QString ZCBusquedaPalabrasDlg::GetTexto() const { return m_texto->text(); }

void ZCBusquedaPalabrasDlg::accept()
{
    if (m_texto->text().isEmpty())
        QMessageBox::information(this, windowTitle(), tr("No hay ninguna palabra"));
    else
        QDialog::accept();
}

#include "moc_ZCBusquedaPalabrasDlg.cpp"
