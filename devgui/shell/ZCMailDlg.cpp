/*
 * Shows a user's messages in four tabs and lets him write and answer them. Every tab has a model
 * and a table, found by the same index, and Carga() fills any of them from the mail client's
 * lists. Ensena() does what matters for the tab in view: it works out row heights and, for the
 * received messages, notes which have been seen. Those go back to the client as read when the
 * dialog is destroyed. Signals from the client reload the lists concerned, so sending and
 * receiving need not wait here.
 */
#include "devgui/shell/ZCMailDlg.h"

#include "basegui/models/ZCFechaDelegate.h"
#include "core/model/ZCProyectoCarpeta.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "devgui/shell/ZCMailEditDlg.h"
#include "devgui/shell/ZCMailModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QAction>
#include <QHeaderView>
#include <QStyledItemDelegate>
#include <QTabWidget>
#include <QTableView>
#include <QToolBar>
#include <QToolButton>
#include <QVBoxLayout>

namespace {

/// Lays out as much of a text as people read here. Somebody may have sent a whole file, which would take seconds each
/// time it is painted.
class ComienzoDelegate : public QStyledItemDelegate
{
public:
    using QStyledItemDelegate::QStyledItemDelegate;
    QString displayText(const QVariant& valor, const QLocale& idioma) const override
    {
        // Cuts the shown text and leaves the model's whole. Row heights profit too, as the
        // delegate measures this same text.
        constexpr int letras = 20000;
        return QStyledItemDelegate::displayText(valor.toString().left(letras), idioma);
    }
};

} // namespace

ZCMailDlg::ZCMailDlg(const QString& szServidor, const QString& szUsuario, const QString& enganche, QWidget* parent)
    : QDialog(parent), m_szServidor(szServidor), m_szUsuario(szUsuario), m_enganche(enganche),
      m_pestanas(new QTabWidget)
{
    setWindowTitle(tr("Mensajes y alertas"));
    setWindowIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tm_mensajeria));

    const QString titulos[] = {tr("Recibidos"), tr("Leídos"), tr("Pendientes"), tr("Enviados")};
    // One index serves title, model, table and tab, so the titles must keep the order of
    // `Pestana`, as must the getters in Carga().
    for (int i = 0; i < NumPestanas; ++i) {
        const bool entrante = i == Recibidos || i == Leidos;
        m_modelos[i] = new ZCMailModel(entrante, this);
        auto* tabla = m_tablas[i] = new QTableView;
        tabla->setModel(m_modelos[i]);
        tabla->setSelectionBehavior(QAbstractItemView::SelectRows);
        tabla->setSelectionMode(QAbstractItemView::SingleSelection);
        tabla->setWordWrap(true);
        tabla->setVerticalScrollMode(QAbstractItemView::ScrollPerPixel); // a message may be higher than the table
        // Serves all columns but 3, where the column's own delegate set next takes precedence. A
        // view does not own its delegates, hence the table as parent.
        tabla->setItemDelegate(new ComienzoDelegate(tabla));
        tabla->setItemDelegateForColumn(3, new ZCFechaDelegate(tabla));
        QHeaderView* cabecera = tabla->horizontalHeader();
        // Column 2 takes up the spare width instead of the last one.
        cabecera->setStretchLastSection(false);
        cabecera->setSectionResizeMode(2, QHeaderView::Stretch);
        cabecera->resizeSection(1, 2 * cabecera->defaultSectionSize());
        // At least as wide as a date.
        cabecera->resizeSection(3, qMax(80, fontMetrics().horizontalAdvance(QStringLiteral(" 00/00/0000 00:00 "))));
        // Queued, as the header tells new widths before it has them.
        connect(cabecera, &QHeaderView::sectionResized, tabla, &QTableView::resizeRowsToContents, Qt::QueuedConnection);
        // Must follow setModel(), which gives the table a new selection model; a connection made
        // earlier would watch the old one.
        connect(tabla->selectionModel(), &QItemSelectionModel::currentRowChanged, this, &ZCMailDlg::EndisableResponder);
        QString icono;
        ZCProyectoCarpeta::GetMimeSourceIcos(entrante ? 11 : 12, icono);
        m_pestanas->addTab(tabla, GetGestorRecursos()->GetIconoDeRuta(icono), titulos[i]);
    }

    m_actionNuevo =
        new QAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tm_nuevomensaje), tr("Nuevo mensaje"), this);
    m_actionNuevo->setShortcut(QKeySequence::New);
    m_actionNuevo->setShortcutContext(Qt::WidgetWithChildrenShortcut);
    // The shortcut works where the focus is within a widget that has the action. In the toolbar
    // alone it would not be reached from the tables.
    addAction(m_actionNuevo);
    connect(m_actionNuevo, &QAction::triggered, this, &ZCMailDlg::onNewZMail);
    m_actionResponder =
        new QAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tm_respondermensaje), tr("Responder"), this);
    m_actionResponder->setEnabled(false);
    connect(m_actionResponder, &QAction::triggered, this, &ZCMailDlg::onResponderZMail);
    auto* barra = new QToolBar;
    barra->setToolButtonStyle(Qt::ToolButtonTextUnderIcon);
    barra->addAction(m_actionNuevo);
    barra->addAction(m_actionResponder);
    barra->addSeparator();
    auto* salir = new QToolButton;
    salir->setToolButtonStyle(barra->toolButtonStyle());
    salir->setIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_salir));
    salir->setText(tr("Salir de mensajes"));
    salir->setAutoRaise(true);
    connect(salir, &QToolButton::clicked, this, &ZCMailDlg::accept);
    barra->addWidget(salir);

    auto* todo = new QVBoxLayout(this);
    todo->setContentsMargins(0, 0, 0, 0);
    todo->setSpacing(0);
    todo->addWidget(barra);
    todo->addWidget(m_pestanas);
    // Two and a half times the suggested width and one and a half times the height: 400 x 300
    // becomes 1000 x 450.
    resize(sizeHint().width() * 5 / 2, sizeHint().height() * 3 / 2);

    m_tablas[Recibidos]->setFocus();
    // The first tab added is already current, so Carga() also shows it; no tab change is needed
    // for that.
    CargaAllModels();
    connect(m_pestanas, &QTabWidget::currentChanged, this, &ZCMailDlg::onCurrentTabChanged);
    connect(GetGestorZMailClient(), &ZCGestorZMailClient::zmailSended, this, &ZCMailDlg::onZMailSended);
    connect(GetGestorZMailClient(), &ZCGestorZMailClient::zmailReceived, this, &ZCMailDlg::onZMailReceived);
    if (!GetGestorZMailClient()->EstanUsuariosCargados())
        GetGestorZMailClient()->RemotoAdminLoadUsersAndGroups(m_szServidor, m_enganche);
}

// Handed over at the end rather than when shown. `m_vistos` holds what the received tab contained
// when it was last in view.
ZCMailDlg::~ZCMailDlg() { GetGestorZMailClient()->SetZMailsLeidos(m_vistos); }

void ZCMailDlg::Carga(Pestana cual)
{
    // In the order of `Pestana`, as `cual` is the index.
    static void (ZCGestorZMailClient::*const listas[])(QList<ZCZatpMail*>&)
        const = {&ZCGestorZMailClient::GetZMailsRecibidos, &ZCGestorZMailClient::GetZMailsLeidos,
                 &ZCGestorZMailClient::GetZMailsEnviar, &ZCGestorZMailClient::GetZMailsEnviados};
    ZCMailModel* modelo = m_modelos[cual];
    QTableView* tabla = m_tablas[cual];
    // Fetched before the model gets its new list, since the index belongs to the old one.
    const ZCZatpMail* actual = modelo->GetMail(tabla->currentIndex());
    QList<ZCZatpMail*> mails;
    (GetGestorZMailClient()->*listas[cual])(mails);
    modelo->setMails(mails);
    // The message may have gone from the list, so `actual` is compared by address and not
    // dereferenced. The table shows the list backwards: of 5 messages, the one at index 4 is in
    // row 0 and the one at index 1 in row 3.
    if (actual && mails.contains(const_cast<ZCZatpMail*>(actual)))
        tabla->selectRow(mails.size() - 1 - mails.indexOf(const_cast<ZCZatpMail*>(actual)));
    // A hidden tab is left until onCurrentTabChanged() shows it. Received messages that arrive
    // behind another tab therefore do not count as seen yet.
    if (m_pestanas->currentIndex() == cual)
        Ensena();
}

void ZCMailDlg::Ensena()
{
    // The heights read every message: those of the others are worked out when they are shown.
    GetCurrentTablaView()->resizeRowsToContents();
    if (m_pestanas->currentIndex() != Recibidos)
        return;
    const ZCMailModel* modelo = m_modelos[Recibidos];
    m_vistos.clear();
    // Rows run against the order of the client's list, and prepending turns them round again: rows
    // C, B, A are noted as A, B, C.
    for (int fila = 0; fila < modelo->rowCount(); ++fila)
        m_vistos.prepend(modelo->GetMail(modelo->index(fila, 0)));
}

void ZCMailDlg::CargaModelRecibidos() { Carga(Recibidos); }
void ZCMailDlg::CargaModelLeidos() { Carga(Leidos); }
void ZCMailDlg::CargaModelPendientes() { Carga(Pendientes); }
void ZCMailDlg::CargaModelEnviados() { Carga(Enviados); }

void ZCMailDlg::CargaAllModels()
{
    for (int i = 0; i < NumPestanas; ++i)
        Carga(Pestana(i));
}

// QTabWidget gives -1 when it has no tabs; the first table stands in then.
QTableView* ZCMailDlg::GetCurrentTablaView() const { return m_tablas[qMax(0, m_pestanas->currentIndex())]; }

void ZCMailDlg::onCurrentTabChanged(int)
{
    // Both depend on the tab: its heights may never have been worked out, and its current row is
    // another.
    Ensena();
    EndisableResponder();
}

void ZCMailDlg::EndisableResponder()
{
    const int pestana = m_pestanas->currentIndex();
    // Runs on a change of tab as well as of row, because each table keeps its own current row.
    m_actionResponder->setEnabled((pestana == Recibidos || pestana == Leidos) &&
                                  GetCurrentTablaView()->currentIndex().isValid());
}

void ZCMailDlg::onNewZMail() { Escribe(QString(), true); }

void ZCMailDlg::onResponderZMail()
{
    // Asks for the tab again instead of relying on the action's state. An empty sender ends it
    // without opening the editor.
    const int pestana = m_pestanas->currentIndex();
    const QString a = pestana == Recibidos || pestana == Leidos
                          ? m_modelos[pestana]->GetRemitente(GetCurrentTablaView()->currentIndex())
                          : QString();
    if (!a.isEmpty())
        Escribe(a, false);
}

void ZCMailDlg::Escribe(const QString& destinatario, bool destinatarioEditable)
{
    // Lives on the stack while the modal editor works on it through the pointer; cancelling simply
    // drops it.
    ZCZatpMail mail;
    mail.m_remitente = {m_szUsuario, m_szServidor};
    // The recipient starts with the server of this session. For a new message the name is empty
    // and can be edited; for an answer it is fixed.
    mail.m_destinatario = {destinatario, m_szServidor};
    if (ZCMailEditDlg(&mail, false, destinatarioEditable, this).exec() != QDialog::Accepted)
        return;
    // The message is passed on before the pending tab is reloaded, so that the tab can list it.
    // Immediate sending comes last, and onZMailSended() then refreshes the lists.
    GetGestorZMailClient()->EnviarZMail(mail);
    CargaModelPendientes();
    if (ZCGestorZMailClient::m_bSendInmediato)
        RemotoAdminSendReceiveZMail(m_szServidor, m_enganche);
}

void ZCMailDlg::onZMailSended()
{
    // A message that has been sent leaves one list and joins the other, so both are read again.
    CargaModelPendientes();
    CargaModelEnviados();
}

// With the received tab in view, Carga() also notes the new messages as seen.
void ZCMailDlg::onZMailReceived() { CargaModelRecibidos(); }

#include "moc_ZCMailDlg.cpp"
