#pragma once

#include <QAbstractTableModel>
#include <QStringList>

class ZCNetworkCookieJar;

/// The cookies of the browser as they lie in its jar.
class ZCCookieModel : public QAbstractTableModel
{
    Q_OBJECT
public:
    explicit ZCCookieModel(ZCNetworkCookieJar* jar, QObject* parent = nullptr);

    int rowCount(const QModelIndex& parent = QModelIndex()) const override;
    int columnCount(const QModelIndex& parent = QModelIndex()) const override;
    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    QVariant headerData(int section, Qt::Orientation, int role = Qt::DisplayRole) const override;
    /// Out of the jar.
    bool removeRows(int row, int count, const QModelIndex& parent = QModelIndex()) override;

private slots:
    void cookiesChanged();

private:
    ZCNetworkCookieJar* m_jar;
};

/// Sites from which cookies are taken or refused whatever the rule says: the allowed ones, then the blocked, then those
/// allowed for the session.
class ZCCookieExceptionsModel : public QAbstractTableModel
{
    Q_OBJECT
public:
    enum ELista { Permitidas = 0, Bloqueadas, PermitidasSesion, NumeroListas };

    explicit ZCCookieExceptionsModel(ZCNetworkCookieJar* jar, QObject* parent = nullptr);

    int rowCount(const QModelIndex& parent = QModelIndex()) const override;
    int columnCount(const QModelIndex& parent = QModelIndex()) const override;
    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    QVariant headerData(int section, Qt::Orientation, int role = Qt::DisplayRole) const override;
    bool removeRows(int row, int count, const QModelIndex& parent = QModelIndex()) override;
    void Anade(ELista, const QString& anfitrion);

private:
    /// The list to which a row belongs, and its place in it.
    int GetLista(int row, int& posicion) const;
    void Guarda(int lista);

    ZCNetworkCookieJar* m_jar;
    QStringList m_listas[NumeroListas];
};
