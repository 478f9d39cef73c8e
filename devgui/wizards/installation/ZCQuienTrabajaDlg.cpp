/*
 * Builds the dialog that the installer's m_espera callback shows while others work with the
 * solution: an explanation, a table of who they are if that is known, and the choice between
 * trying again and later. It checks nothing itself and does not refresh the table. The callback
 * creates a new dialog for each question and reads the answer from exec.
 */
#include "devgui/wizards/installation/ZCQuienTrabajaDlg.h"

#include "core/protocol/ZCEngancheInfo.h"

#include <QDialogButtonBox>
#include <QHeaderView>
#include <QLabel>
#include <QLocale>
#include <QPushButton>
#include <QTreeWidget>
#include <QVBoxLayout>

#include <algorithm>

ZCQuienTrabajaDlg::ZCQuienTrabajaDlg(const QString& solucion, const QList<ZCEngancheInfo>& quienes, QWidget* parent)
    : QDialog(parent)
{
    setWindowTitle(tr("Instalar %1").arg(solucion));
    auto* disposicion = new QVBoxLayout(this);
    // Each call puts a label below what the layout already holds, so the order of the calls is the
    // order on screen.
    const auto texto = [&](const QString& que) {
        auto* etiqueta = new QLabel(que);
        etiqueta->setTextFormat(Qt::PlainText);
        etiqueta->setWordWrap(true);
        disposicion->addWidget(etiqueta);
    };
    texto(quienes.isEmpty() ? tr("Alguien está trabajando con %1, y no se puede instalar mientras tanto.").arg(solucion)
                            : tr("%1 no se puede instalar todavía. Hay que esperar a que terminen:").arg(solucion));
    if (!quienes.isEmpty()) {
        auto* lista = new QTreeWidget;
        lista->setRootIsDecorated(false);
        lista->setHeaderLabels({tr("Cuenta"), tr("Aplicación"), tr("Desde")});
        // The list takes ownership of each item through the parent argument.
        for (const ZCEngancheInfo& quien : quienes)
            new QTreeWidgetItem(lista, quien.GetQuienTrabaja());
        lista->header()->resizeSections(QHeaderView::ResizeToContents);
        // Uses the column widths fitted just above: 500 in all with characters 7 wide gives a
        // minimum of 528, while anything over 700 is held at 700.
        lista->setMinimumWidth(std::min(lista->header()->length() + lista->fontMetrics().averageCharWidth() * 4, 700));
        disposicion->addWidget(lista);
    }
    texto(
        tr("Ya está guardada en el servidor. Si lo deja para más tarde, se usará a partir de la próxima instalación."));
    auto* botones = new QDialogButtonBox;
    botones->addButton(tr("&Reintentar"), QDialogButtonBox::AcceptRole)->setDefault(true);
    botones->addButton(tr("&Más tarde"), QDialogButtonBox::RejectRole);
    connect(botones, &QDialogButtonBox::accepted, this, &QDialog::accept);
    connect(botones, &QDialogButtonBox::rejected, this, &QDialog::reject);
    disposicion->addWidget(botones);
}

#include "moc_ZCQuienTrabajaDlg.cpp"
