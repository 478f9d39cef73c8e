/*
 * Offers the texts of an enumeration in a drop-down or in a list and keeps the value that belongs
 * to the chosen one in m_elegido. The constructor creates just one of the two widgets, and the
 * other methods tell the mode by which pointer is set. SetEnumList has to fill it before there is
 * anything to accept.
 */
#include "devgui/pickers/ZCDlgEnumSelect.h"

#include "core/model/ZCMapObjeto.h"
#include "core/values/ZCEnumList.h"

#include <QComboBox>
#include <QLabel>
#include <QListWidget>
#include <QVBoxLayout>

ZCDlgEnumSelect::ZCDlgEnumSelect(QWidget* parent, const QString& titulo, const QString& rotulo, EMITipoMapObjeto tipo,
                                 bool desplegable)
    : ZCDialog(titulo, parent, QStringLiteral("DlgEnumSelect"), Qt::Dialog | Qt::WindowTitleHint)
{
    if (tipo != moNinguno) {
        QString icono;
        ZCMapObjeto::GetMapInfoMimeSourceIcos(tipo, icono, 2);
        EnableGradientHeader(titulo, icono);
    }
    auto* columna = new QVBoxLayout;
    columna->setSpacing(5);
    columna->setContentsMargins(10, 10, 10, 5);
    QWidget* entradas;
    if (desplegable) {
        entradas = m_desplegable = new QComboBox(this);
    } else {
        entradas = m_lista = new QListWidget(this);
        // In a list, activating an entry accepts the dialog at once; the drop-down waits for the
        // button.
        connect(m_lista, &QListWidget::itemActivated, this, &ZCDlgEnumSelect::OnSeleccionEnum);
    }
    if (!rotulo.isEmpty()) {
        auto* etiqueta = new QLabel(rotulo, this);
        etiqueta->setBuddy(entradas);
        columna->addWidget(etiqueta);
    }
    columna->addWidget(entradas);
    columna->addStretch(1);
    AseguraMainLayout()->addLayout(columna);
    AddBotonesAceptarCancelar();
    // Measured once everything is in the layout, then fixed at one and a half times the width: a
    // hint of 200 by 120 gives 300 by 120.
    const QSize propio = sizeHint();
    setFixedSize(int(propio.width() * 1.5), propio.height());
}

void ZCDlgEnumSelect::SetEnumList(const ZCEnumList& lista)
{
    m_elegido.clear();
    if (m_desplegable)
        m_desplegable->clear();
    else
        m_lista->clear();
    // The texts decide the number of entries. A text without a counterpart in valores gets a
    // default value instead of an access out of range.
    for (int i = 0; i < lista.textos.size(); ++i) {
        if (m_desplegable)
            m_desplegable->addItem(lista.textos.at(i), lista.valores.value(i));
        else
            (new QListWidgetItem(lista.textos.at(i), m_lista))->setData(Qt::UserRole, lista.valores.value(i));
    }
    if (m_lista)
        m_lista->setCurrentRow(0);
}

void ZCDlgEnumSelect::accept()
{
    // With no entries there is nothing to choose, so accepting counts as cancelling.
    if (m_desplegable ? m_desplegable->count() == 0 : m_lista->count() == 0) {
        reject();
        return;
    }
    if (m_lista) {
        // With no row selected value(0) gives null, which OnSeleccionEnum ignores, and the dialog
        // stays open.
        OnSeleccionEnum(m_lista->selectedItems().value(0));
        return;
    }
    m_elegido = m_desplegable->currentData();
    ZCDialog::accept();
}

void ZCDlgEnumSelect::OnSeleccionEnum(QListWidgetItem* entrada)
{
    if (!entrada || entrada->data(Qt::UserRole).isNull())
        return;
    m_elegido = entrada->data(Qt::UserRole);
    // Calls the base directly, as accept of this class would lead back here in list mode.
    ZCDialog::accept();
}

#include "moc_ZCDlgEnumSelect.cpp"
