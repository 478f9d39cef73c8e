#include "devgui/pickers/ZCComandosDlg.h"

#include "basegui/models/ZCTreeView.h"
#include "devgui/pickers/ZCComandosModel.h"

#include <QCoreApplication>
#include <QHBoxLayout>
#include <QKeyEvent>
#include <QLabel>
#include <QLineEdit>
#include <QRegExp>
#include <QSortFilterProxyModel>

/// Small vowels stand for those with accents and for capitals, too.
static QString SinMirarAcentos(QString patron)
{
    for (const char* vocales : {"aáàäâÁÀÄÂ", "eéèëêÉÈËÊ", "iíìïîÍÌÏÎ", "oóòöôÓÒÖÔ", "uúùüûÚÙÜÛ"}) {
        const QString clase = QString::fromUtf8(vocales);
        patron.replace(clase.at(0), QLatin1Char('[') + clase + QLatin1Char(']'));
    }
    return patron;
}

/// What people type is an expression; if it is none, it is sought as it stands.
static QRegExp ExpresionDeFiltro(const QString& texto)
{
    const QRegExp expresion(SinMirarAcentos(texto), Qt::CaseInsensitive);
    return expresion.isValid() ? expresion : QRegExp(SinMirarAcentos(QRegExp::escape(texto)), Qt::CaseInsensitive);
}

ZCComandosDlg::ZCComandosDlg(ZCMapObjeto* instruccion, QWidget* parent)
    : SelectorArbol(tr("Selección de comando de instrucción"), QStringLiteral("ComandosDlg"), parent),
      m_modelo(new ZCComandosModel(instruccion, this)), m_proxy(new QSortFilterProxyModel(this)),
      m_filtro(new QLineEdit(this))
{
    m_proxy->setFilterCaseSensitivity(Qt::CaseInsensitive);
    m_proxy->setSortLocaleAware(true);
    m_proxy->setSourceModel(m_modelo);
    m_proxy->sort(0);
    PonModelo(m_proxy);
    m_arbol->collapseAll();

    auto* rotulo = new QLabel(tr("Filtro:"), this);
    rotulo->setBuddy(m_filtro);
    m_pLayoutBotones->insertWidget(0, m_filtro, 1);
    m_pLayoutBotones->insertWidget(0, rotulo);
    connect(m_filtro, &QLineEdit::textChanged, this, &ZCComandosDlg::OnFiltrar);
    m_filtro->installEventFilter(this);
    setFocusProxy(m_filtro); // from there the tree has its keys, too
    m_filtro->setFocus(Qt::OtherFocusReason);

    resize(sizeHint().width() * 5 / 4, sizeHint().height() * 6 / 4);
    LoadSettings();
}

bool ZCComandosDlg::SePuedeElegir(const QModelIndex& indice) const
{
    return m_modelo->data(indice, Qt::EditRole).isValid() && m_modelo->flags(indice) & Qt::ItemIsEnabled;
}

void ZCComandosDlg::SetCurrentCmd(int comando) { Elige(m_modelo->GetIndiceComando(comando)); }

int ZCComandosDlg::GetCmdSelected() const
{
    const QVariant comando = m_modelo->data(GetElegido(), Qt::EditRole);
    return comando.isValid() ? comando.toInt() : -1;
}

void ZCComandosDlg::OnFiltrar()
{
    const QString texto = m_filtro->text();
    if (texto.isEmpty()) {
        const int comando = GetCmdSelected();
        m_proxy->setFilterRegExp(QRegExp());
        if (m_modelo->GetModo() != ZCComandosModel::ModoArbol)
            m_modelo->SetModo(ZCComandosModel::ModoArbol);
        SetCurrentCmd(comando);
        return;
    }
    if (m_modelo->GetModo() != ZCComandosModel::ModoLista)
        m_modelo->SetModo(ZCComandosModel::ModoLista);
    m_proxy->setFilterRegExp(ExpresionDeFiltro(texto));
    for (int fila = 0; fila < m_proxy->rowCount(); ++fila) {
        const QModelIndex indice = m_proxy->index(fila, 0);
        if (indice.flags() & Qt::ItemIsEnabled) {
            Elige(indice);
            return;
        }
    }
}

bool ZCComandosDlg::eventFilter(QObject* objeto, QEvent* event)
{
    if (objeto == m_filtro && event->type() == QEvent::KeyPress) {
        const int tecla = static_cast<QKeyEvent*>(event)->key();
        const bool mueve =
            tecla == Qt::Key_Up || tecla == Qt::Key_Down || tecla == Qt::Key_PageUp || tecla == Qt::Key_PageDown;
        const bool abre = (tecla == Qt::Key_Left || tecla == Qt::Key_Right) && m_filtro->text().isEmpty();
        if (mueve || abre) {
            QKeyEvent sinModificadores(QEvent::KeyPress, tecla, Qt::NoModifier);
            QCoreApplication::sendEvent(m_arbol, &sinModificadores);
        }
    }
    return SelectorArbol::eventFilter(objeto, event);
}

#include "moc_ZCComandosDlg.cpp"
