/*
 * Presents a text as a table, with the language in column 0 and its text in column 1, and writes
 * changes straight into the caller's map. The list of languages gives the rows, so both pointers
 * must stay valid while the model is in use.
 */
#include "devgui/editors/values/ZCEditIdiomasModel.h"

#include <QFont>

ZCEditIdiomasModel::ZCEditIdiomasModel(const QList<QLocale>* idiomas, ZCStringsMapIdiomas* textos, QObject* parent)
    : ZCModel(parent), m_idiomas(idiomas), m_textos(textos)
{
    m_titulosColumnas << tr("Idioma") << tr("Texto");
}

int ZCEditIdiomasModel::rowCount(const QModelIndex& parent) const { return parent.isValid() ? 0 : m_idiomas->size(); }

QVariant ZCEditIdiomasModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    const QLocale& idioma = m_idiomas->at(index.row());
    if (role == Qt::FontRole && index.column() == 0) {
        QFont fuente;
        const QLocale& actual = ZCStringsMapIdiomas::m_localeCurrent;
        // Language and country must both match: with es_ES as the current one, es_MX is not bold.
        fuente.setBold(idioma.language() == actual.language() && idioma.country() == actual.country());
        return fuente;
    }
    if (role != Qt::DisplayRole && role != Qt::EditRole)
        return {};
    if (index.column() == 1)
        return m_textos->GetString(idioma);
    return tr("%1, %2").arg(QLocale::languageToString(idioma.language()), QLocale::countryToString(idioma.country()));
}

bool ZCEditIdiomasModel::setData(const QModelIndex& index, const QVariant& valor, int role)
{
    if (!index.isValid() || index.column() != 1 || role != Qt::EditRole)
        return false;
    const qint32 key = ZCStringsMapIdiomas::GetKeyLocale(m_idiomas->at(index.row()));
    const QString texto = valor.toString();
    // For a missing key value() gives an empty string, so an empty cell that is left empty stores
    // nothing and sends no signal.
    if (texto == m_textos->textos.value(key))
        return true; // somebody has only looked: an empty text is not a missing one
    if (texto.isEmpty())
        m_textos->textos.remove(key);
    else
        m_textos->textos.insert(key, texto);
    emit dataChanged(index, index);
    return true;
}

Qt::ItemFlags ZCEditIdiomasModel::flags(const QModelIndex& index) const
{
    if (!index.isValid())
        return Qt::NoItemFlags;
    const Qt::ItemFlags flags = ZCModel::flags(index);
    return index.column() == 1 ? flags | Qt::ItemIsEditable : flags;
}

// Sends editing that starts on the name of a language to the text beside it, since column 0 is not
// made editable here.
QModelIndex ZCEditIdiomasModel::buddy(const QModelIndex& index) const
{
    return index.isValid() && index.column() == 0 ? index.sibling(index.row(), 1) : index;
}

#include "moc_ZCEditIdiomasModel.cpp"
