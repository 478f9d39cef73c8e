/*
 * Keeps two lists, one of inherited and one of inheritable boxes, and moves rows between them by
 * double click or button. The caller fills them through AddHeredada and AddHeredable and reads the
 * result with GetHeredadas. A move hands over the same list item, so the data that Fila stored in
 * it goes along unchanged.
 */
#include "devgui/explorer/solutions/ZCCajaHerenciaTab.h"

#include "basegui/app/ZCAccesible.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/explorer/objects/FilaObjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QHBoxLayout>
#include <QLabel>
#include <QToolButton>

ZCCajaHerenciaTab::ZCCajaHerenciaTab(QWidget* parent)
    : QWidget(parent), m_heredadas(new QListWidget), m_heredables(new QListWidget), m_quitar(new QToolButton),
      m_poner(new QToolButton)
{
    const auto columna = [](const QString& titulo, QListWidget* lista) {
        auto* layout = new QVBoxLayout;
        layout->addWidget(new QLabel(titulo));
        layout->addWidget(lista);
        return layout;
    };
    // The inherited boxes are on the left, so the arrow that takes one out points right and the
    // one that brings it in points left.
    m_quitar->setIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_arrow_right, 0));
    NombraSinTexto(m_quitar, tr("Dejar de heredar"));
    m_poner->setIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_arrow_left, 0));
    NombraSinTexto(m_poner, tr("Heredar"));
    auto* botones = new QVBoxLayout;
    botones->addStretch();
    botones->addWidget(m_quitar);
    botones->addWidget(m_poner);
    botones->addStretch();
    auto* layout = new QHBoxLayout(this);
    layout->addLayout(columna(tr("Proyectos heredados:"), m_heredadas));
    layout->addLayout(botones);
    layout->addLayout(columna(tr("Proyectos heredables:"), m_heredables));

    connect(m_heredadas, &QListWidget::itemDoubleClicked, this, &ZCCajaHerenciaTab::desheredar);
    connect(m_heredables, &QListWidget::itemDoubleClicked, this, &ZCCajaHerenciaTab::heredar);
    for (QListWidget* lista : {m_heredadas, m_heredables})
        connect(lista, &QListWidget::currentRowChanged, this, &ZCCajaHerenciaTab::EnDisableControles);
    connect(m_quitar, &QToolButton::clicked, this, &ZCCajaHerenciaTab::onClickedDesheredar);
    connect(m_poner, &QToolButton::clicked, this, &ZCCajaHerenciaTab::onClickedHeredar);
    EnDisableControles();
}

// The visible text is the name of the loaded box, while the data keeps what the caller passed, and
// GetHeredadas returns the latter. A box that the store does not find shows as "?" with the passed
// name as its tooltip.
QListWidgetItem* ZCCajaHerenciaTab::Fila(const QString& id, const QString& nombre, const QString& version)
{
    const ZCMapCaja* caja = GetEstibador()->GetCaja(id);
    auto* fila =
        caja ? new QListWidgetItem(GetIconoCaja(caja), caja->GetNombre()) : new QListWidgetItem(QStringLiteral("?"));
    if (!caja)
        fila->setToolTip(nombre.toHtmlEscaped());
    fila->setData(Id, id);
    fila->setData(Nombre, nombre);
    fila->setData(Version, version);
    return fila;
}

void ZCCajaHerenciaTab::AddHeredada(const QString& id, const QString& nombre, const QString& version)
{
    m_heredadas->addItem(Fila(id, nombre, version));
}

// The box must not be null.
void ZCCajaHerenciaTab::AddHeredable(const ZCMapCaja* caja)
{
    m_heredables->addItem(Fila(caja->GetIdentificador(), caja->GetNombre(), caja->GetVersion()));
}

// Appends to the three lists in step, so that the same position in each describes one box. An
// identifier that is already in ids is skipped: rows A, B, A give A, B.
void ZCCajaHerenciaTab::GetHeredadas(QStringList& ids, QStringList& nombres, QStringList& versiones) const
{
    for (int i = 0; i < m_heredadas->count(); ++i) {
        const QListWidgetItem* fila = m_heredadas->item(i);
        if (ids.contains(fila->data(Id).toString()))
            continue;
        ids += fila->data(Id).toString();
        nombres += fila->data(Nombre).toString();
        versiones += fila->data(Version).toString();
    }
}

// takeItem gives up the ownership of the row and addItem passes it to the other list; an item must
// not be in two lists at once. The row is null when the button finds no current one.
void ZCCajaHerenciaTab::heredar(QListWidgetItem* fila)
{
    if (fila)
        m_heredadas->addItem(m_heredables->takeItem(m_heredables->row(fila)));
    EnDisableControles();
}

// A box that is not loaded cannot be moved out of the inherited ones. This is tested here because
// EnDisableControles only looks at whether there is a current row.
void ZCCajaHerenciaTab::desheredar(QListWidgetItem* fila)
{
    if (fila && GetEstibador()->GetCaja(fila->data(Id).toString()))
        m_heredables->addItem(m_heredadas->takeItem(m_heredadas->row(fila)));
    EnDisableControles();
}

void ZCCajaHerenciaTab::onClickedHeredar() { heredar(m_heredables->currentItem()); }
void ZCCajaHerenciaTab::onClickedDesheredar() { desheredar(m_heredadas->currentItem()); }

// Each button depends on its own list alone, and an empty list has no current row.
void ZCCajaHerenciaTab::EnDisableControles()
{
    m_quitar->setEnabled(m_heredadas->currentItem());
    m_poner->setEnabled(m_heredables->currentItem());
}

#include "moc_ZCCajaHerenciaTab.cpp"
