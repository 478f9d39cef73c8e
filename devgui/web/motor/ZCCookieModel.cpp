/*
 * Two table models stand between the cookie jar and its views. The first keeps no cookies of its
 * own: each call asks the jar afresh, and a signal from the jar makes the views read again. The
 * second copies three lists of sites when it is made, shows them one after another as a single
 * table, and writes them back to the jar after each change. Both share one font and one function
 * for titles, so that cells and column widths are measured alike.
 */
#include "devgui/web/motor/ZCCookieModel.h"

#include "devgui/web/motor/ZCNetworkCookieJar.h"

#include <QDateTime>
#include <QFont>
#include <QFontMetrics>

static QFont FuenteDeCookies()
{
    QFont fuente;
    fuente.setPointSize(10);
    return fuente;
}

/// The titles of both tables, and how much room they take.
static QVariant CabeceraDeCookies(const QStringList& titulos, int section, int role)
{
    // A section beyond the titles gives a null string: no text to display, and a width of 0 as
    // size hint.
    const QString titulo = titulos.value(section);
    if (role == Qt::DisplayRole)
        return titulo.isNull() ? QVariant() : titulo;
    if (role != Qt::SizeHintRole)
        return {};
    const QFontMetrics medida(FuenteDeCookies());
    // A third of the height is added as air: a font 15 pixels high gives rows of 20.
    return QSize(medida.horizontalAdvance(titulo), medida.height() + medida.height() / 3);
}

ZCCookieModel::ZCCookieModel(ZCNetworkCookieJar* jar, QObject* parent) : QAbstractTableModel(parent), m_jar(jar)
{
    connect(jar, &ZCNetworkCookieJar::cookiesChanged, this, &ZCCookieModel::cookiesChanged);
    // Loading comes after the connection, so that a change signalled meanwhile already reaches
    // this model.
    jar->load();
}

void ZCCookieModel::cookiesChanged()
{
    // There is nothing to update here, since the rows live in the jar; the empty reset only makes
    // the views drop their indexes and ask again.
    beginResetModel();
    endResetModel();
}

int ZCCookieModel::rowCount(const QModelIndex& parent) const
{
    return parent.isValid() ? 0 : m_jar->GetCookies().size();
}
int ZCCookieModel::columnCount(const QModelIndex& parent) const { return parent.isValid() ? 0 : 6; }

QVariant ZCCookieModel::headerData(int section, Qt::Orientation orientation, int role) const
{
    // Row headers get their numbers from the base class, but their size from the titles' function,
    // which sets the height of the rows.
    if (orientation == Qt::Vertical && role != Qt::SizeHintRole)
        return QAbstractTableModel::headerData(section, orientation, role);
    return CabeceraDeCookies({tr("Sitio web"), tr("Nombre"), tr("Senda"), tr("Seguro"), tr("Expira"), tr("Contenido")},
                             section, role);
}

QVariant ZCCookieModel::data(const QModelIndex& index, int role) const
{
    // The row is checked against the same list from which the cookie is then taken.
    const QList<QNetworkCookie> cookies = m_jar->GetCookies();
    if (index.row() < 0 || index.row() >= cookies.size())
        return {};
    if (role == Qt::FontRole)
        return FuenteDeCookies();
    if (role != Qt::DisplayRole && role != Qt::EditRole)
        return {};
    const QNetworkCookie& cookie = cookies.at(index.row());
    switch (index.column()) {
    case 0: return cookie.domain();
    case 1: return cookie.name();
    case 2: return cookie.path();
    case 3: return cookie.isSecure();
    case 4: return cookie.expirationDate();
    case 5: return cookie.value();
    }
    return {};
}

bool ZCCookieModel::removeRows(int row, int count, const QModelIndex& parent)
{
    QList<QNetworkCookie> cookies = m_jar->GetCookies();
    if (parent.isValid() || row < 0 || count <= 0 || row + count > cookies.size())
        return false;
    // Qt wants the last row inclusive, erase wants the end exclusive: row 2 with count 3 announces
    // 2 to 4 and erases from 2 up to, not including, 5.
    beginRemoveRows(parent, row, row + count - 1);
    cookies.erase(cookies.begin() + row, cookies.begin() + row + count);
    m_jar->SetCookies(cookies);
    endRemoveRows();
    return true;
}

// Exceptions

ZCCookieExceptionsModel::ZCCookieExceptionsModel(ZCNetworkCookieJar* jar, QObject* parent)
    : QAbstractTableModel(parent),
      m_jar(jar), m_listas{jar->allowedCookies(), jar->blockedCookies(), jar->allowForSessionCookies()}
{
}

int ZCCookieExceptionsModel::rowCount(const QModelIndex& parent) const
{
    return parent.isValid()
               ? 0
               : m_listas[Permitidas].size() + m_listas[Bloqueadas].size() + m_listas[PermitidasSesion].size();
}

int ZCCookieExceptionsModel::columnCount(const QModelIndex& parent) const { return parent.isValid() ? 0 : 2; }

// Takes the size of each list off the row until the rest fits. With lists of 2, 3 and 1 sites, row
// 4 leaves 2 and so is the third of the blocked; row 6 fits nowhere and gives -1, and then
// posicion means nothing.
int ZCCookieExceptionsModel::GetLista(int row, int& posicion) const
{
    posicion = row;
    for (int lista = 0; row >= 0 && lista < NumeroListas; ++lista) {
        if (posicion < m_listas[lista].size())
            return lista;
        posicion -= m_listas[lista].size();
    }
    return -1;
}

QVariant ZCCookieExceptionsModel::data(const QModelIndex& index, int role) const
{
    int posicion = 0;
    const int lista = GetLista(index.row(), posicion);
    if (lista < 0)
        return {};
    if (role == Qt::FontRole)
        return FuenteDeCookies();
    if (role != Qt::DisplayRole && role != Qt::EditRole)
        return {};
    if (index.column() == 0)
        return m_listas[lista].at(posicion);
    // In the order of ELista, whose value is the index.
    const QString estados[] = {tr("Permitida"), tr("Bloqueada"), tr("Permitida en esta sesión")};
    return estados[lista];
}

QVariant ZCCookieExceptionsModel::headerData(int section, Qt::Orientation orientation, int role) const
{
    if (role == Qt::SizeHintRole || (orientation == Qt::Horizontal && role == Qt::DisplayRole && section < 2))
        return CabeceraDeCookies({tr("Dominio Web"), tr("Estado")}, section, role);
    return QAbstractTableModel::headerData(section, orientation, role);
}

void ZCCookieExceptionsModel::Guarda(int lista)
{
    switch (lista) {
    case Permitidas: m_jar->setAllowedCookies(m_listas[lista]); break;
    case Bloqueadas: m_jar->setBlockedCookies(m_listas[lista]); break;
    case PermitidasSesion: m_jar->setAllowForSessionCookies(m_listas[lista]); break;
    }
}

bool ZCCookieExceptionsModel::removeRows(int row, int count, const QModelIndex& parent)
{
    if (parent.isValid() || row < 0 || count <= 0 || row + count > rowCount())
        return false;
    beginRemoveRows(parent, row, row + count - 1);
    // From the end, because each removal moves the later rows up; going forward, the second step
    // would hit the wrong site.
    for (int i = row + count - 1; i >= row; --i) {
        int posicion = 0;
        const int lista = GetLista(i, posicion);
        m_listas[lista].removeAt(posicion);
    }
    // The range may cross from one list into the next, so all three are written.
    for (int lista = 0; lista < NumeroListas; ++lista)
        Guarda(lista);
    endRemoveRows();
    return true;
}

void ZCCookieExceptionsModel::Anade(ELista lista, const QString& anfitrion)
{
    // A site added to one of the first two lists lands in the middle of the table, so a reset
    // spares working out its row.
    beginResetModel();
    m_listas[lista].append(anfitrion);
    Guarda(lista);
    endResetModel();
}

#include "moc_ZCCookieModel.cpp"
