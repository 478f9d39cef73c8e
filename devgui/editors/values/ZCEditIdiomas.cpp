/*
 * Edits a text in several languages in a pop-up table with a row for each language. The
 * constructor copies the languages and the texts, and the model works on these copies by pointer,
 * so what is typed changes m_textos and leaves the pop-up through its signals. Return and Escape
 * in a cell are passed on by the delegate to the slots that accept and cancel.
 */
#include "devgui/editors/values/ZCEditIdiomas.h"

#include "basegui/models/ZCTableView.h"
#include "devgui/editors/values/ZCEditBrowserIdiomas.h"
#include "devgui/editors/values/ZCEditIdiomasDelegate.h"
#include "devgui/editors/values/ZCEditIdiomasModel.h"

#include <QHeaderView>

ZCEditIdiomas::ZCEditIdiomas(const QList<QLocale>* idiomas, const ZCStringsMapIdiomas& textos, QWidget* ancla)
    : ZCEditorPopup(ancla), m_idiomas(*idiomas), m_textos(textos), m_tabla(new ZCTableView)
{
    auto* delegado = new ZCEditIdiomasDelegate(m_tabla);
    m_tabla->setModel(new ZCEditIdiomasModel(&m_idiomas, &m_textos, this));
    m_tabla->setItemDelegate(delegado);
    m_tabla->setSelectionMode(QAbstractItemView::SingleSelection);
    m_tabla->setEditTriggers(QAbstractItemView::AllEditTriggers);
    connect(delegado, &ZCEditIdiomasDelegate::returnPressed, this, &ZCEditIdiomas::onClickAceptar);
    connect(delegado, &ZCEditIdiomasDelegate::escapePressed, this, &ZCEditIdiomas::onClickCancelar);
    m_tabla->horizontalHeader()->setSectionResizeMode(QHeaderView::ResizeToContents);
    m_tabla->horizontalHeader()->setSectionsClickable(false);
    m_tabla->horizontalHeader()->setStretchLastSection(true);
    m_tabla->verticalHeader()->setSectionResizeMode(QHeaderView::ResizeToContents);
    m_tabla->verticalHeader()->hide();
    m_tabla->setMinimumWidth(420);
    setEditor(m_tabla);
}

/// The table shows what is kept here.
ZCEditIdiomas::~ZCEditIdiomas() { delete m_tabla; }

void ZCEditIdiomas::SetTextos(const ZCStringsMapIdiomas& textos)
{
    m_textos = textos;
    // The model sends no signal for this change, so the view is made to read everything again;
    // that also drops an open cell editor.
    m_tabla->reset();
}

void ZCEditIdiomas::show()
{
    ZCEditorPopup::show();
    const QAbstractItemModel* modelo = m_tabla->model();
    // The first row stays current when no language has the key that is looked for. Otherwise the
    // loop moves on to the text of the one that matches.
    m_tabla->setCurrentIndex(modelo->index(0, 0));
    const qint32 actual = GetKeyEscrita(m_textos, m_idiomas);
    for (int i = 0; i < m_idiomas.size(); ++i) {
        if (ZCStringsMapIdiomas::GetKeyLocale(m_idiomas.at(i)) == actual) {
            m_tabla->setCurrentIndex(modelo->index(i, 1));
            break;
        }
    }
}

void ZCEditIdiomas::onAceptar()
{
    // What is being typed is part of it. When the pop-up is closing, the keyboard is back where it belongs by now.
    m_tabla->setCurrentIndex({});
    emit idiomasChanged(m_textos);
}

void ZCEditIdiomas::onCancelar() { emit idiomasCancel(m_textos); }

#include "moc_ZCEditIdiomas.cpp"
